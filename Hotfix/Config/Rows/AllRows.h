#pragma once

#include "Hotfix/Config/Rows/EachFamily.h"  // made by the build from the headers beside this one
#include "Model/Config/HostRows.h"

namespace Hotfix {

// Every table of the game. The pack builder and the tests go through this list. Each header here lists its
// own row structs at its end, Shops.h as ShopsRows: one that isn't there has no table.
//
// What the columns of all tables have in common:
//   names and descriptions   keys of language_script_proto
//   rewards                  ids of loot, or [item, count] where each is a list of its own
//   costs and prices         [item, count]
//   delta_attr and the like  [attribute, value]
using AllRows = decltype(std::tuple_cat(std::declval<std::tuple<Model::effect_proto, Model::sound_info>>(),
                                        std::declval<EachFamily>()));

}  // namespace Hotfix
