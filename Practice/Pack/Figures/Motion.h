#pragma once

#include "Practice/Pack/Figures/Recipes.h"

namespace Practice {

// A clip of one figure, frame by frame, as it comes out of the few drawings that it is written as.
struct Motion {
    static constexpr float FrameSeconds = 0.033f;
    struct Pose {
        std::vector<Quaternion> turns;  // a bone each
        std::vector<Vector3> places;    // from its parent
        Vector3 stretch{1, 1, 1};       // of the whole figure
        bool eyesClosed = false;
    };
    std::string name;
    bool loops = false;
    std::vector<Pose> poses;                          // one more than it has frames
    std::vector<std::pair<int, std::string>> events;  // by frame: "lands", and effects by their names
};

// All clips that the figure can play. Throws ContentError.
std::vector<Motion> MakeMotions(const Recipes& recipes, const Figure& figure);

}  // namespace Practice
