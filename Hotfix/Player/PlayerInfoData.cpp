/*
 * Applies the server's updates to the player's record and raises events for what has changed. An
 * update goes through the numbers, the timed counters, the name and the portrait in this order,
 * and reports a new level and its own end last. Listeners to PLAYER_ATTR_CHANGE may therefore see
 * a record that is only partly updated, while UPDATE_PLAYER_INFO follows the complete one.
 */
#include "Hotfix/Player/PlayerInfoData.h"

#include "Hotfix/Core/Game.h"
#include "Hotfix/Proto/player.pb.h"
#include "Hotfix/UI/UIEventComponent.h"
#include "Hotfix/Units/AttrKeyDefine.h"
#include "Model/Core/TimeHelper.h"

namespace Hotfix {
namespace {

void Raise(const WindowEvent<>& event) { UIEventComponent::Instance().Invoke(event); }

// Counts full spans of 86400 seconds, not calendar days: 86399 seconds give 0, and 86400 give 1.
int DaysSince(int time) { return static_cast<int>((Model::TimeHelper::ServerNowSeconds() - time) / 86400); }

}  // namespace

void PlayerInfoData::Awake() { playerName = headImgName = std::nullopt; }

// Returns the field itself, so that UpdateData can compare and overwrite it in one place, or null
// for keys that the record doesn't keep.
std::int64_t* PlayerInfoData::Number(int key) {
    switch (key) {
        case AttrKeyDefine::PLAYER_LEVEL:
            return &level;
        case AttrKeyDefine::PLAYER_EXP:
            return &exp;
        case AttrKeyDefine::VIP_LEVEL:
            return &vipLevel;
        case AttrKeyDefine::VIP_EXP:
            return &vipExp;
    }
    return nullptr;
}

void PlayerInfoData::UpdateData(const player_info& attrs) {
    const std::int64_t oldLevel = level;
    for (const props& each : attrs.props()) {
        std::int64_t* number = Number(each.k());
        if (!number || *number == each.v()) continue;
        *number = each.v();
        UIEventComponent::Instance().Invoke(EventIdType::PLAYER_ATTR_CHANGE, int{each.k()},
                                            std::int64_t{each.v()});
    }
    for (const ttc_props& each : attrs.ttc_props()) {
        // Counters aren't compared with their old values, so VIP_REWARD is raised even if the same
        // one is sent again.
        ttcDic[each.type()] = {each.time(), each.count()};
        if (dataReady && each.type() == AttrKeyDefine::PLAYER_VIP_DAILY_REWARD)
            Raise(EventIdType::VIP_REWARD);
    }
    UpdatePlayerName(attrs.player_name());
    UpdatePlayerHeadIconName(attrs.img());
    // A first update from 0 to 12 is silent; a later one from 12 to 13 passes both numbers on. A
    // drop in level is reported as well.
    if (oldLevel > 0 && level != oldLevel) {
        Game::EventSystem().Run(EventIdType::PLAYER_LEVEL_CHANGE, oldLevel, level);
    }
    if (dataReady) Raise(EventIdType::UPDATE_PLAYER_INFO);
    // Set last, so that the checks above still see false during the first update.
    dataReady = true;
}

void PlayerInfoData::UpdateTime(int serverTime, int playerTime) {
    serverOpenTime = serverTime;
    playerCreateTime = playerTime;
}

void PlayerInfoData::UpdatePlayerName(const std::string& name) {
    // A rename and a server update with the same name thus raise one event between them.
    if (playerName == name) return;
    playerName = name;
    Raise(EventIdType::UPDATE_PLAYER_NAME);
}

void PlayerInfoData::UpdatePlayerHeadIconName(const std::string& name) {
    if (headImgName == name) return;
    headImgName = name;
    Raise(EventIdType::UPDATE_PLAYER_HEAD);
}

int PlayerInfoData::ServerOpenDays() const { return DaysSince(serverOpenTime); }
int PlayerInfoData::PlayerCreateDays() const { return DaysSince(playerCreateTime); }

// The pointer leads into the map, so later updates of this counter show through it.
const PlayerInfoData::TimedCounter* PlayerInfoData::GetTtcData(int type) const {
    const auto found = ttcDic.find(type);
    return found == ttcDic.end() ? nullptr : &found->second;
}

int PlayerInfoData::GetTtcDataCountByType(int type) const {
    const TimedCounter* counter = GetTtcData(type);
    return counter ? counter->count : 0;
}

}  // namespace Hotfix
