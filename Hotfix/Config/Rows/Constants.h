#pragma once

#include "Model/Config/Columns.h"

namespace Hotfix {

using Model::Columns;

// The constants of the game's rules. See ConstProtoDefine.
struct const_params {
    int Id;
    std::vector<int> values;  // usually one
    using columns = Columns<&const_params::Id, &const_params::values>;
};

using ConstantsRows = std::tuple<const_params>;

}  // namespace Hotfix
