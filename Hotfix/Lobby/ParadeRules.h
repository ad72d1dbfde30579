#pragma once

#include "Engine/Core/Maths.h"
#include "Hotfix/Config/Rows/Heroes.h"

namespace Hotfix {

// A step of a group's walk through the lobby. The walk starts and ends off-screen.
struct ParadeStep {
    enum EParadeType { Move, Dance, Delay };
    EParadeType eParadeType;
    float progress = 0;  // where a move ends, as a fraction of the path from its left end
    int nRoleIndex = 0;  // the hero that speaks
    int nDelayTime = 0;  // in ms
};

// Heroes that walk through the lobby in a line. Hero 0 leads if they walk to the right, and is last if they
// walk to the left.
struct ParadeGroup {
    std::vector<int> roles;  // ids of squadrole rows
    bool bLeftToRight = true;
    int point = 0;  // index of the path through the lobby
    float fRoleInterval = 100;
    std::vector<ParadeStep> steps;

    static constexpr float pageWidth = 750;
    float PathLength() const { return fRoleInterval * static_cast<float>(roles.size() + 1) + pageWidth; }
    // Returns the left end of a hero's path, relative to the left edge of the page.
    float Start(int role) const { return -(static_cast<float>(role) + 0.5f) * fRoleInterval; }
    // Returns the hero behind this one, to whom he speaks. Has() is false for it if this one is the last.
    int Behind(int role) const { return bLeftToRight ? role + 1 : role - 1; }
    bool Has(int role) const { return role >= 0 && role < static_cast<int>(roles.size()); }
};

// Draws the next heroes: one group, or two that meet if there are several paths. No hero is in both.
std::vector<ParadeGroup> DrawParade(const squad& row, int points);

}  // namespace Hotfix
