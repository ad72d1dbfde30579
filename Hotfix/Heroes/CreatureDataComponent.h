#pragma once

#include "Hotfix/Heroes/CreatureData.h"

namespace Hotfix {

class role_info;

// Fills a unit's record from the server's data or from rows, and keeps it up to date.
class CreatureDataComponent : public Component {
public:
    void Awake();

    // A new hero of the player. Nobody hears of its single values, only of its skills.
    void InitByRoleInfo(const role_info& info);
    // Later data of the same hero. Raises what changed: "NumbericChange" for each value, then
    // "UpdateRoleSkill", "UpdateRoleGrade" and, on the window bus, "UpdateRoleLevel", "UpdateRoleStar" and
    // "role_equip_change".
    void UpdateFromServer(const role_info& info);

    // A hero of the given template, for windows that show one that the player doesn't have.
    void InitByRoleTid(int tid);
    void ReinitAttr(const RowList& deltaAttr, int level, int star);
    // A monster or boss for a window; `tid` is a monster_case.
    void InitByMonsterTid(int tid);
    // Makes this the scratch record of a preview for the hero, whoever it served before.
    void CopyProps(const CreatureData& source);

    // Fight power and base attributes keep what they had before, so that windows can show the gain.
    void RecordLastValue(int key, std::int64_t value, std::int64_t lastValue);

private:
    class InitGuard;

    CreatureData* data = nullptr;
    bool inited = false;
};

}  // namespace Hotfix
