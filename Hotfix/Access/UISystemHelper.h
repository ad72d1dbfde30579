#pragma once

#include <vector>

#include "Hotfix/Core/LogicLayer.h"

namespace Hotfix {

struct sys_proto;

// Features that a player level or a number of days opens: rows of `sys_proto` that the code names.
struct SystemDefine {
    static constexpr int NONE = 0;
    static constexpr int TURNTABLE_DRAW = 31;
    static constexpr int AP = 34;  // the season pass
    static constexpr int PUB = 35;
    static constexpr int BattleAddSpeed = 36;
};

enum class WhenLocked { Silent, SaysWhy };  // in a system tip

class UISystemHelper {
public:
    // A level, with the days that have passed for the player and his server.
    static bool IsUnlock(const sys_proto& proto, int playerLevel);
    // For the player as he is. What has no row is closed.
    static bool IsOpen(int sysId, WhenLocked whenLocked = WhenLocked::Silent);
    // What the way from one player level to another has opened.
    static std::vector<int> GetNewOpenSysIdByPlayerLevel(int oldPlayerLevel, int newPlayerLevel);
    // The system that opens a level type.
    static int GetSysIdByPlayModelType(int levelType);
};

// Congratulates, and tells with "new_sys_open" what the new level unlocks.
class PlayerEvent_levelchange : public AEvent<std::int64_t, std::int64_t> {
    void Run(std::int64_t oldLevel, std::int64_t newLevel) override;
};

}  // namespace Hotfix
