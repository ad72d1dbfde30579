#pragma once

#include <vector>

#include "Model/Config/RowType.h"

namespace Hotfix {

// The row structs of every table of the game.
const std::vector<Model::RowType>& AllTables();

}  // namespace Hotfix
