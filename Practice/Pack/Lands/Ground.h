#pragma once

#include "Practice/Pack/Lands/Land.h"

namespace Practice {

// The ground of a land as flat surfaces, each of one shade of one tone: thresholds in its fields are cut into
// a mesh, so that its drawing is crisp from near too. `tones` begins the names of the land's tones. Only what
// lies between these depths.
std::vector<Piece> MakeGround(const Land& land, const std::string& tones, float from, float to);

// Stones on the ways, waves, and streaks in what is wild: without them large surfaces look empty.
void AddMarks(const Land& land, const std::string& tones, float from, float to, std::vector<Piece>& pieces);

// An ellipse of shadow on the ground.
void AddShadow(const Land& land, const std::string& tones, Vector2 at, float radius,
               std::vector<Piece>& pieces);

}  // namespace Practice
