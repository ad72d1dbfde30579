#pragma once

#include <memory>
#include <pugixml.hpp>

#include "Engine/Navigation/NavMesh.h"

namespace Engine {

// <navmesh origin="x, y, z" cell="0.1, 0.05, 0.1" places="0 0 0 20 0 0 …">
//   <area corners="0 1 2 3" neighbours="-1 1 -1 -1"/>
//
// Throws std::runtime_error if it is invalid.
std::unique_ptr<NavMesh> ReadNavMesh(const pugi::xml_node& node);

}  // namespace Engine
