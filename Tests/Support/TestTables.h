#pragma once

#include <map>
#include <string>

#include "Model/Config/ConfigTables.h"

// The configuration tables of a test, written as the practice world's are. To be readable in a line of code,
// two spaces or more stand for the tab between cells. A table that isn't named is empty.
//
//     const Model::ReadAsset read = TestTables({{"item_proto", "Id  type\n" "1001  2\n"}});
Model::ReadAsset TestTables(const std::map<std::string, std::string>& sources);
