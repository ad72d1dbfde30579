#pragma once

#include "Hotfix/Config/Rows/EachFamily.h"  // made by the build from the headers beside this one
#include "Model/Config/HostRows.h"

namespace Hotfix {

// All tables of the game, for the pack builder and the tests. Add new rows to the list at the end of their
// header, such as ShopsRows in Shops.h: otherwise they have no table.
//
// Common columns:
//   names and descriptions   keys of language_script_proto
//   rewards                  ids of loot, or [item, count] in lists of lists
//   costs and prices         [item, count]
//   delta_attr and the like  [attribute, value]
using AllRows = decltype(std::tuple_cat(std::declval<std::tuple<Model::effect_proto, Model::sound_info>>(),
                                        std::declval<EachFamily>()));

}  // namespace Hotfix
