#include "Hotfix/Access/UIJumpHelper.h"

#include <ranges>

#include "Hotfix/Adventure/LevelHelper.h"
#include "Hotfix/Adventure/LevelManagerComponent.h"
#include "Hotfix/Battle/BattleResultComponent.h"
#include "Hotfix/Config/ConfigComponent.h"
#include "Hotfix/Config/Rows/Social.h"
#include "Hotfix/Core/Game.h"
#include "Hotfix/Core/Log.h"
#include "Hotfix/Player/PlayerComponent.h"
#include "Hotfix/UI/ShowSystemTips.h"
#include "Hotfix/UI/UIComponent.h"

namespace Hotfix {
namespace {

using Arguments = std::vector<int>;

// These two lead to the level that the player is in.
bool IsToIdle(const Arguments& jump) {
    return jump[0] == JumpIdDefine::IDLE_DROP || jump[0] == JumpIdDefine::CURRENT_LEVEL;
}

// One that lacks its level is as good as none.
bool IsComplete(const Arguments& jump) {
    if (!jump.empty() && (jump[0] != JumpIdDefine::LEVEL || jump.size() >= 3)) return true;
    if (!jump.empty()) Log::Error("A jump to a level names none");
    return false;
}

bool CanEnterLevel(int levelType, int levelId, WhenLocked whenLocked) {
    const int system = UISystemHelper::GetSysIdByPlayModelType(levelType);
    const int level = system == SystemDefine::NONE ? 0 : ConfigComponent::GetOrEmpty<sys_proto>(system).level;
    const bool isReached = PlayerHelper::IsReachTarLevel(level);
    if (isReached && LevelHelper::IsLevelUnlock(levelId, levelType)) return true;
    if (whenLocked == WhenLocked::SaysWhy) {
        if (isReached) {
            ShowSystemTips(LevelHelper::GetUnlockLevelMessage(levelId, levelType));
        } else {
            ShowSystemTips(LanguageKey::PLAYER_LEVEL_UNLOCK, level);
        }
    }
    return false;
}

const JumpTarget* FindTarget(const Arguments& jump, std::string_view window) {
    const auto leadsThere = [&](const JumpTarget& target) {
        if (!target.window.empty()) return target.window == window;
        return target.jump.size() <= jump.size() &&
               std::ranges::equal(target.jump, jump | std::views::take(target.jump.size()));
    };
    const auto& targets = Game::Registry().All<JumpTarget>();
    const auto found = std::ranges::find_if(targets, leadsThere);
    return found == targets.end() ? nullptr : &*found;
}

}  // namespace

bool UIJumpHelper::CanJump(const Arguments& jumpArgs, WhenLocked whenLocked) {
    if (!IsComplete(jumpArgs)) return false;
    if (IsToIdle(jumpArgs)) return true;
    if (jumpArgs[0] == JumpIdDefine::LEVEL) return CanEnterLevel(jumpArgs[1], jumpArgs[2], whenLocked);
    return UISystemHelper::IsOpen(ConfigComponent::GetOrEmpty<jump_proto>(jumpArgs[0]).sys_id, whenLocked);
}

bool UIJumpHelper::Jump(const std::vector<int>& jumpArgs) {
    if (!CanJump(jumpArgs, WhenLocked::SaysWhy)) return false;
    const auto& battle = BattleResultComponent::Instance();
    if (battle.IsInBattle) LevelManagerComponent::Instance().BattleEndHandle(battle.LevelType());
    GoTo(jumpArgs);
    return true;
}

void UIJumpHelper::GoTo(const std::vector<int>& jumpArgs) {
    const auto* const row = ConfigComponent::Get<jump_proto>(jumpArgs[0]);
    if (const JumpTarget* const target = FindTarget(jumpArgs, row ? row->uitype : "")) {
        target->go(jumpArgs);
    } else if (row && !row->uitype.empty()) {
        if (!IsBuilt(row->uitype)) return;
        WindowData data;
        for (const int value : row->fixed_param) data.Add(value);
        for (const int value : jumpArgs | std::views::drop(1)) data.Add(value);
        UIComponent::Instance().Lead(row->uitype, data);
    } else {
        Log::Error(Engine::Format("Jump {0} leads nowhere", jumpArgs[0]));
    }
}

std::string UIJumpHelper::GetJumpName(const std::vector<int>& jumpArgs) {
    if (!IsComplete(jumpArgs)) return "";
    if (IsToIdle(jumpArgs)) return LanguageHelper::Get(LanguageKey::EXPLORE);
    if (jumpArgs[0] == JumpIdDefine::LEVEL) {
        return LanguageHelper::Get(LanguageKey::LEVEL_OBTAIN,
                                   LevelHelper::GetLevelName(jumpArgs[2], jumpArgs[1]));
    }
    const int system = ConfigComponent::GetOrEmpty<jump_proto>(jumpArgs[0]).sys_id;
    return system == SystemDefine::NONE
               ? ""
               : LanguageHelper::Get(ConfigComponent::GetOrEmpty<sys_proto>(system).name);
}

}  // namespace Hotfix
