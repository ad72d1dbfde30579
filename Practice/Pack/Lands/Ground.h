#pragma once

#include "Practice/Pack/Lands/Land.h"

namespace Practice {

// Builds the ground between two depths. The mesh is cut along thresholds of the land's distance fields, so
// that the edges between colours stay crisp from near. Each surface has one shade of one tone; `tones` is the
// prefix of the land's tones.
std::vector<Piece> MakeGround(const Land& land, const std::string& tones, float from, float to);

// Adds stones to paths, waves to water, and streaks to the wild: large surfaces would look empty.
void AddMarks(const Land& land, const std::string& tones, float from, float to, std::vector<Piece>& pieces);

// Adds an elliptic shadow on the ground.
void AddShadow(const Land& land, const std::string& tones, Vector2 at, float radius,
               std::vector<Piece>& pieces);

}  // namespace Practice
