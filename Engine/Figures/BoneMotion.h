#pragma once

#include "Engine/Core/Maths.h"

namespace Engine {

// An animation of a figure's bones, with values for each frame. Bones without a track keep their pose.
struct BoneMotion {
    static constexpr float FrameSeconds = 0.033f;  // the unit of time in the game's tables

    struct Track {
        std::string bone;
        // Relative to the bone's parent. Each list has no value, one for all frames, or one per frame.
        std::vector<Quaternion> rotations;
        std::vector<Vector3> positions, scales;
    };
    std::vector<Track> tracks;
};

}  // namespace Engine
