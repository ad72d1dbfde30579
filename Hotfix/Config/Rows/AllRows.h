#pragma once

#include <tuple>

#include "Hotfix/Config/Rows/Battle.h"
#include "Hotfix/Config/Rows/Constants.h"
#include "Hotfix/Config/Rows/Heroes.h"
#include "Hotfix/Config/Rows/Items.h"
#include "Hotfix/Config/Rows/Levels.h"
#include "Hotfix/Config/Rows/Missions.h"
#include "Hotfix/Config/Rows/Shops.h"
#include "Hotfix/Config/Rows/Social.h"
#include "Model/Config/HostRows.h"

namespace Hotfix {

// Every table of the game. The pack builder and the tests go through this list. Each header lists its own row
// structs at its end: one that isn't there has no table.
//
// What the columns of all tables have in common:
//   names and descriptions   keys of language_script_proto
//   rewards                  ids of loot, or [item, count] where each is a list of its own
//   costs and prices         [item, count]
//   delta_attr and the like  [attribute, value]
using AllRows =
    decltype(std::tuple_cat(std::declval<std::tuple<Model::effect_proto, Model::sound_info, const_params>>(),
                            std::declval<BattleRows>(), std::declval<HeroesRows>(), std::declval<ItemsRows>(),
                            std::declval<LevelsRows>(), std::declval<MissionsRows>(),
                            std::declval<ShopsRows>(), std::declval<SocialRows>()));

}  // namespace Hotfix
