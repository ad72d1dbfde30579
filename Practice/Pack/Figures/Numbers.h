#pragma once

#include <pugixml.hpp>

#include "Practice/Pack/Figures/Piece.h"

// Parse the attributes of recipes. All functions throw ContentError if a text isn't a number.
namespace Practice {

std::vector<float> Numbers(std::string_view text);                          // "0 .5 -1"
std::vector<std::vector<float>> Rows(std::string_view text, char between);  // "0 1; 2 3"
float Number(const pugi::xml_node& node, const char* name, float otherwise);
Vector3 Point(const pugi::xml_node& node, const char* name, Vector3 otherwise = {});  // or one number
// Reads the attribute "turn": degrees about x, y and z, applied in the order z, x, y.
Quaternion Rotation(const pugi::xml_node& node);
bool Flag(const pugi::xml_node& node, const char* name);  // true for "yes"

// Interpolates between rows of numbers with a Catmull-Rom spline; t is 0 at the first row and 1 at the last.
std::vector<float> Interpolate(const std::vector<std::vector<float>>& rows, float t);

}  // namespace Practice
