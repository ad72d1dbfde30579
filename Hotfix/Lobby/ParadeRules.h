#pragma once

#include "Engine/Core/Maths.h"
#include "Hotfix/Config/Rows/Heroes.h"

namespace Hotfix {

// What a group does next. It begins outside of the picture and ends there.
struct ParadeStep {
    enum EParadeType { Move, Dance, Delay };
    EParadeType eParadeType;
    float progress = 0;  // of its way, where a move stops: 0 is the left end
    int nRoleIndex = 0;  // who speaks
    int nDelayTime = 0;  // in ms
};

// Heroes who walk through the lobby in a line. The first one walks ahead to the right, or behind to the left.
struct ParadeGroup {
    std::vector<int> roles;  // rows of squadrole
    bool bLeftToRight = true;
    int point = 0;  // which of the lobby's ways it takes
    float fRoleInterval = 100;
    std::vector<ParadeStep> steps;

    static constexpr float pageWidth = 750;
    float Way() const { return fRoleInterval * static_cast<float>(roles.size() + 1) + pageWidth; }
    // Where the way of one of them begins on the left, counted from the left edge of the page.
    float Start(int role) const { return -(static_cast<float>(role) + 0.5f) * fRoleInterval; }
    // Whom one who stops would speak to: the next behind him. None behind the last one.
    int Behind(int role) const { return bLeftToRight ? role + 1 : role - 1; }
    bool Has(int role) const { return role >= 0 && role < static_cast<int>(roles.size()); }
};

// Who comes next: one group, or two that meet when there are ways for both. No hero comes twice.
std::vector<ParadeGroup> DrawParade(const squad& row, int points);

}  // namespace Hotfix
