#pragma once

#include <span>
#include <string>

namespace Practice {

// Encodes stereo samples as an Ogg Vorbis file. Equal samples give equal bytes. A loop keeps its exact
// length, but is rotated: it starts with up to 1024 samples of its end.
std::string WriteOgg(std::span<const float> left, std::span<const float> right, int rate, bool loops);

}  // namespace Practice
