#pragma once

#include <optional>
#include <string>

#include "Hotfix/Config/Rows/Levels.h"
#include "Model/Config/ConfigTables.h"

namespace Hotfix {

class battle_unit_info;

// Who a unit is and which model shows it, as the tables tell it. None when they lack one of its rows.
struct CreatureCreateData {
    static std::optional<CreatureCreateData> Hero(Model::ConfigTables& tables, std::string sid, int tid,
                                                  int star, int pos);
    // An enemy that looks like a hero; `tid` is a monster_case, as a boss' is.
    static std::optional<CreatureCreateData> MonsterHero(Model::ConfigTables& tables, std::string sid,
                                                         int tid, int pos);
    static std::optional<CreatureCreateData> Boss(Model::ConfigTables& tables, std::string sid, int tid);
    static std::optional<CreatureCreateData> Of(Model::ConfigTables& tables, const battle_unit_info& unit);
    static int StarOf(const battle_unit_info& unit);

    std::string Sid;
    int Tid = 0;
    int Faction = 0;
    int CreatureType = 0;
    int ModelID = 0;         // a role_model_res, or a boss' monster_model_proto
    std::string BundleName;  // its model
    int Loaction = 0;        // 1 to 6; a boss has 0
    int RowType = 0;
    int ClassId = 0;
    const monster_res_template* Monster = nullptr;  // none for a hero
};

}  // namespace Hotfix
