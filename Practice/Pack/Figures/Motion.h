#pragma once

#include "Practice/Pack/Figures/Recipes.h"

namespace Practice {

// A clip of one figure: the poses of all frames, interpolated from its keys.
struct Motion {
    static constexpr float FrameSeconds = 0.033f;
    struct Pose {
        std::vector<Quaternion> rotations;  // by bone
        std::vector<Vector3> positions;     // relative to the parent, by bone
        Vector3 stretch{1, 1, 1};           // scale of the whole figure
        bool eyesClosed = false;
    };
    std::string name;
    bool loops = false;
    std::vector<Pose> poses;                          // one more than there are frames
    std::vector<std::pair<int, std::string>> events;  // by frame: "lands", or the name of an effect
};

// Returns all clips that the figure can play. Throws ContentError.
std::vector<Motion> MakeMotions(const Recipes& recipes, const Figure& figure);

}  // namespace Practice
