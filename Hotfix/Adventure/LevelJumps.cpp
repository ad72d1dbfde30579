/*
 * Connects links with levels: a gate tells whether a link is open and what it is called, and a
 * target takes the player there. A link to a level is a list of the jump id, the level type and
 * the level id, which IsComplete checks before the entries are read. A separate event handler ends
 * a running battle before it calls the function that opens the target.
 */
#include "Hotfix/Adventure/LevelJumps.h"

#include "Hotfix/Access/UIJumpHelper.h"
#include "Hotfix/Adventure/BattleResultComponent.h"
#include "Hotfix/Adventure/LevelDefine.h"
#include "Hotfix/Adventure/LevelHelper.h"
#include "Hotfix/Adventure/LevelManagerComponent.h"
#include "Hotfix/Adventure/MainLevelComponent.h"
#include "Hotfix/Adventure/VorrimComponent.h"
#include "Hotfix/Config/ConfigComponent.h"
#include "Hotfix/Config/Rows/Social.h"
#include "Hotfix/Core/Log.h"
#include "Hotfix/Player/PlayerComponent.h"
#include "Hotfix/UI/ShowSystemTips.h"

namespace Hotfix {
namespace {

using Arguments = std::vector<int>;

// Returns false if the link has no level id, and logs that.
bool IsComplete(const Arguments& jump) {
    // The level id is at index 2, so a link with just a jump id and a type is too short.
    if (jump.size() >= 3) return true;
    Log::Error("A link to a level has no level id");
    return false;
}

bool CanEnterLevel(const Arguments& jump, WhenLocked whenLocked) {
    if (!IsComplete(jump)) return false;
    const int levelType = jump[1], levelId = jump[2];
    const int system = UISystemHelper::GetSysIdByPlayModelType(levelType);
    // A type that belongs to no system requires level 0.
    const int level = system == SystemDefine::NONE ? 0 : ConfigComponent::GetOrEmpty<sys_proto>(system).level;
    const bool isReached = PlayerHelper::IsReachTarLevel(level);
    if (isReached && LevelHelper::IsLevelUnlock(levelId, levelType)) return true;
    if (whenLocked == WhenLocked::SaysWhy) {
        // The player level is explained first. If it is too low, the level's own conditions may
        // all be met, and GetUnlockLevelMessage would return an empty text.
        if (isReached) {
            ShowSystemTips(LevelHelper::GetUnlockLevelMessage(levelId, levelType));
        } else {
            ShowSystemTips(LanguageKey::PLAYER_LEVEL_UNLOCK, level);
        }
    }
    return false;
}

std::string NameOfLevel(const Arguments& jump) {
    return IsComplete(jump)
               ? LanguageHelper::Get(LanguageKey::LEVEL_OBTAIN, LevelHelper::GetLevelName(jump[2], jump[1]))
               : "";
}

// Leaves a running battle before a link is followed. The target opens once the exploration scene has loaded.
class LeaveBattleForJump : public AEvent<std::function<void()>> {
    void Run(std::function<void()> arrive) override {
        const auto& battle = BattleResultComponent::Instance();
        if (!battle.IsInBattle) return arrive();
        auto& levels = LevelManagerComponent::Instance();
        if (VorrimComponent::InstanceOrNone()) {  // the battle hasn't started yet
            levels.BattleEndHandle(battle.LevelType());
            // No action was passed on, so the target opens right away instead of after a scene
            // change.
            return arrive();
        }
        levels.BattleEndHandle(battle.LevelType(), [arrive] { return Arrive(arrive); });
    }
    // Wraps a plain function in the task that BattleEndHandle expects. The parameter is taken by
    // value, so the coroutine keeps its own copy even if the lambda that called it is gone.
    static Engine::Task<> Arrive(std::function<void()> arrive) {
        arrive();
        co_return;
    }
};

}  // namespace

void RegisterLevelJumps(Registry& registry) {
    registry.Add<LeaveBattleForJump>(EventIdType::LEAVE_FOR_JUMP);
    const auto goIdle = [](const Arguments&) { MainLevelComponent::Instance().GotoIdle(); };
    for (const int jump : {JumpIdDefine::IDLE_DROP, JumpIdDefine::CURRENT_LEVEL}) {  // to where the player is
        // These two links are open at any time and share one name.
        registry.Put(JumpGate{jump, [](const Arguments&, WhenLocked) { return true; },
                              [](const Arguments&) { return LanguageHelper::Get(LanguageKey::EXPLORE); }});
        registry.Put(JumpTarget{.jump = {jump}, .go = goIdle});
    }
    // The gate serves links to levels of different types, while the target below is for main
    // levels and leads to the exploration scene, whatever the level id.
    registry.Put(JumpGate{JumpIdDefine::LEVEL, &CanEnterLevel, &NameOfLevel});
    registry.Put(JumpTarget{.jump = {JumpIdDefine::LEVEL, LevelDefine::LEVEL_TYPE_MAIN}, .go = goIdle});
}

}  // namespace Hotfix
