#pragma once

#include <pugixml.hpp>

#include "Practice/Pack/Figures/Piece.h"

// What recipes of figures say in attributes. All throw ContentError for what is no number.
namespace Practice {

std::vector<float> Numbers(std::string_view text);                          // "0 .5 -1"
std::vector<std::vector<float>> Rows(std::string_view text, char between);  // "0 1; 2 3"
float Number(const pugi::xml_node& node, const char* name, float otherwise);
Vector3 Point(const pugi::xml_node& node, const char* name, Vector3 otherwise = {});  // or one number for all
// Degrees about x, y and z, done in the order z, x, y.
Quaternion Turn(const pugi::xml_node& node);
bool Flag(const pugi::xml_node& node, const char* name);  // "yes"

// A smooth curve through rows of numbers; t runs from 0 at the first to 1 at the last.
std::vector<float> Along(const std::vector<std::vector<float>>& rows, float t);

}  // namespace Practice
