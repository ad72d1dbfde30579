#pragma once

#include "Engine/Core/Maths.h"

namespace Engine {

// How the bones of a figure move, frame by frame; 3D figures and flat ones alike. A bone that it doesn't name
// stays as it is.
struct BoneMotion {
    static constexpr float FrameSeconds = 0.033f;  // the game's tables count in these

    struct Track {
        std::string bone;
        // Relative to the bone's parent. Each list is empty, or has one value for all frames, or one a frame.
        std::vector<Quaternion> rotations;
        std::vector<Vector3> positions, scales;
    };
    std::vector<Track> tracks;
};

}  // namespace Engine
