/*
 * Decides which features are unlocked. IsUnlock tests one row against a given level; IsOpen
 * applies it to the player's current level, and GetNewOpenSysIdByPlayerLevel applies it to two
 * levels and keeps the difference. The handler for level changes passes that difference on as an
 * event.
 */
#include "Hotfix/Access/UISystemHelper.h"

#include "Hotfix/Config/ConfigComponent.h"
#include "Hotfix/Config/Rows/Levels.h"
#include "Hotfix/Config/Rows/Social.h"
#include "Hotfix/Core/EventIdType.h"
#include "Hotfix/Core/Game.h"
#include "Hotfix/Player/PlayerComponent.h"
#include "Hotfix/UI/ShowSystemTips.h"
#include "Hotfix/UI/UIComponent.h"

namespace Hotfix {

bool UISystemHelper::IsUnlock(const sys_proto& proto, int playerLevel) {
    const auto* const player = PlayerComponent::InstanceOrNone();
    // Without player data, a row that demands days stays locked, while a row that demands only a
    // level can still be decided.
    const PlayerInfoData* const info = player ? player->PlayerInfoData : nullptr;
    return playerLevel >= proto.level &&
           (proto.roleday == 0 || (info && info->PlayerCreateDays() >= proto.roleday)) &&
           (proto.serverday == 0 || (info && info->ServerOpenDays() >= proto.serverday));
}

bool UISystemHelper::IsOpen(int sysId, WhenLocked whenLocked) {
    if (sysId == SystemDefine::NONE) return true;
    const auto& proto = ConfigComponent::GetOrEmpty<sys_proto>(sysId);
    // A different id means that the table has no such row. This case shows no tip, even with
    // SaysWhy.
    if (proto.Id != sysId) return false;
    if (IsUnlock(proto, PlayerHelper::GetPlayerLevel())) return true;
    if (whenLocked == WhenLocked::SaysWhy) {
        // A row with a condition on days gets the general prompt even if only the level is
        // missing, since the other tip names nothing but a level.
        if (proto.roleday > 0 || proto.serverday > 0) {
            ShowSystemTips(LanguageKey::SYSTEM_OPEN_PROMPT);
        } else {
            ShowSystemTips(LanguageKey::SYSTEM_OPEN, proto.level);
        }
    }
    return false;
}

std::vector<int> UISystemHelper::GetNewOpenSysIdByPlayerLevel(int oldPlayerLevel, int newPlayerLevel) {
    std::vector<int> opened;
    for (const sys_proto* proto : ConfigComponent::GetAll<sys_proto>()) {
        // Both tests use the current day counts, so only the level can make the difference: a
        // system for level 10 is reported from 9 to 12, but not from 10 to 12, nor while its days
        // are still missing.
        if (!IsUnlock(*proto, oldPlayerLevel) && IsUnlock(*proto, newPlayerLevel))
            opened.push_back(proto->Id);
    }
    return opened;
}

int UISystemHelper::GetSysIdByPlayModelType(int levelType) {
    const auto* const mode = ConfigComponent::Get<level_play_mode>(levelType);
    // A level type without a row yields NONE, which IsOpen treats as open.
    return mode ? mode->sys_proto_id : SystemDefine::NONE;
}

void PlayerEvent_levelchange::Run(std::int64_t oldLevel, std::int64_t newLevel) {
    // There may be no windows. Several level-ups at once share one window.
    auto* const windows = UIComponent::InstanceOrNone();
    if (windows && !windows->IsInQueue("UILevelUp")) windows->Show("UILevelUp");
    const std::vector<int> opened =
        UISystemHelper::GetNewOpenSysIdByPlayerLevel(static_cast<int>(oldLevel), static_cast<int>(newLevel));
    if (!opened.empty()) Game::EventSystem().Run(EventIdType::NEW_SYSTEM_OPEN, opened);
}

}  // namespace Hotfix
