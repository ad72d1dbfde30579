#pragma once

namespace Model {

// Fades and slides of the interface advance by this much in every frame, however long it took.
constexpr float FrameSeconds = 0.03f;

}  // namespace Model
