#pragma once

#include <vector>

#include "Model/Config/RowType.h"

namespace Hotfix {

// Returns the row types of all tables.
const std::vector<Model::RowType>& AllTables();

}  // namespace Hotfix
