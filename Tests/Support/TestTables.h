#pragma once

#include <map>
#include <string>

#include "Model/Config/ConfigTables.h"

// Builds configuration tables from texts like those of the practice world, but with two or more spaces
// instead of the tabs between cells. Tables that aren't listed are empty.
//
//     const Model::ReadAsset read = TestTables({{"item_proto", "Id  type\n" "1001  2\n"}});
Model::ReadAsset TestTables(const std::map<std::string, std::string>& sources);
