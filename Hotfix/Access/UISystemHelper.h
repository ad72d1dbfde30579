#pragma once

#include <vector>

#include "Hotfix/Core/LogicLayer.h"

namespace Hotfix {

struct sys_proto;

// Ids of `sys_proto` that the code uses: features that are unlocked by a player level or after some days.
struct SystemDefine {
    static constexpr int NONE = 0;
    static constexpr int TURNTABLE_DRAW = 31;
    static constexpr int AP = 34;  // the season pass
    static constexpr int PUB = 35;
    static constexpr int BattleAddSpeed = 36;
};

enum class WhenLocked { Silent, SaysWhy };  // SaysWhy shows a system tip

class UISystemHelper {
public:
    // Checks a player level, and the days since the player and his server began.
    static bool IsUnlock(const sys_proto& proto, int playerLevel);
    // Checks the player's own level. A system without a row is locked.
    static bool IsOpen(int sysId, WhenLocked whenLocked = WhenLocked::Silent);
    // Returns the systems that are unlocked between two player levels.
    static std::vector<int> GetNewOpenSysIdByPlayerLevel(int oldPlayerLevel, int newPlayerLevel);
    // Returns the system that unlocks a level type.
    static int GetSysIdByPlayModelType(int levelType);
};

// Opens the level-up window, and raises "new_sys_open" with the systems that the new level unlocks.
class PlayerEvent_levelchange : public AEvent<std::int64_t, std::int64_t> {
    void Run(std::int64_t oldLevel, std::int64_t newLevel) override;
};

}  // namespace Hotfix
