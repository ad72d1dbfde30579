#pragma once

#include "Model/Config/Columns.h"

namespace Hotfix {

using Model::Columns;

// The numbers that the game's rules are tuned with.
struct const_params {
    int Id;
    std::vector<int> values;  // most have one
    using columns = Columns<&const_params::Id, &const_params::values>;
};

using ConstantsRows = std::tuple<const_params>;

}  // namespace Hotfix
