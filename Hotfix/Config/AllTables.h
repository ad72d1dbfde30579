#pragma once

#include <vector>

#include "Model/Config/Columns.h"

namespace Hotfix {

// What the row structs say of every table of the game.
const std::vector<Model::DataConfig>& AllTables();

}  // namespace Hotfix
