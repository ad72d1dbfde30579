#pragma once

#include "Hotfix/Heroes/CreatureData.h"

namespace Hotfix {

class role_info;

// Initialises a unit's record from the server's data or from table rows, and updates it.
class CreatureDataComponent : public Component {
public:
    void Awake();

    // Initialises a new hero of the player. Raises no events for its values, only for its skills.
    void InitByRoleInfo(const role_info& info);
    // Applies later data of the same hero. Raises "NumbericChange" for each changed value, then, for what has
    // changed, "UpdateRoleSkill", "UpdateRoleGrade" and, on the window bus, "UpdateRoleLevel",
    // "UpdateRoleStar" and "role_equip_change".
    void UpdateFromServer(const role_info& info);

    // Initialises a hero from its row, for windows that show one that the player doesn't have.
    void InitByRoleTid(int tid);
    void ReinitAttr(const RowList& deltaAttr, int level, int star);
    // Initialises a monster or boss for a window. `tid` is a row of monster_case.
    void InitByMonsterTid(int tid);
    // Replaces all attributes by those of `source` that previews need.
    void CopyProps(const CreatureData& source);

    // Stores the previous value of fight power and base attributes, so that windows can show the gain.
    void RecordLastValue(int key, std::int64_t value, std::int64_t lastValue);

private:
    class InitGuard;

    CreatureData* data = nullptr;
    bool inited = false;
};

}  // namespace Hotfix
