#pragma once

namespace Model {

// Fades and moves of the interface advance by this much in every frame, regardless of its duration.
constexpr float FrameSeconds = 0.03f;

}  // namespace Model
