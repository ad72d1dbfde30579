#pragma once

#include <optional>
#include <string>

#include "Hotfix/Config/Rows/Levels.h"
#include "Model/Config/ConfigTables.h"

namespace Hotfix {

class battle_unit_info;

// A unit's identity and model, from the tables. The functions return nothing if a row is missing.
struct CreatureCreateData {
    static std::optional<CreatureCreateData> Hero(Model::ConfigTables& tables, std::string sid, int tid,
                                                  int star, int pos);
    // Creates an enemy that looks like a hero. `tid` is a monster_case, also for bosses.
    static std::optional<CreatureCreateData> MonsterHero(Model::ConfigTables& tables, std::string sid,
                                                         int tid, int pos);
    static std::optional<CreatureCreateData> Boss(Model::ConfigTables& tables, std::string sid, int tid);
    static std::optional<CreatureCreateData> Of(Model::ConfigTables& tables, const battle_unit_info& unit);
    static int StarOf(const battle_unit_info& unit);

    std::string Sid;
    int Tid = 0;
    int Faction = 0;
    int CreatureType = 0;
    int ModelID = 0;         // a role_model_res, for bosses a monster_model_proto
    std::string BundleName;  // of its model
    int Loaction = 0;        // 1 to 6, for bosses 0
    int RowType = 0;
    int ClassId = 0;
    const monster_res_template* Monster = nullptr;  // null for heroes
};

}  // namespace Hotfix
