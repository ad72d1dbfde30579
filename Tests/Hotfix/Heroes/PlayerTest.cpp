/*
 * Feeds player pushes to the client's player record and compares the events they raise, joined
 * into one string, with the expected ones in order. The fixture subscribes before the first push,
 * so the login is heard too. Heard() is read after a push and must then hold just the events of
 * that push.
 */
#include "Hotfix/Core/EventIdType.h"
#include "Hotfix/Core/TimeHelper.h"
#include "Hotfix/Heroes/AttrKeyDefine.h"
#include "Hotfix/Heroes/PlayerComponent.h"
#include "Hotfix/Proto/player.pb.h"
#include "Tests/Support/GameRecords.h"
#include "Tests/Support/TestTables.h"

using namespace Hotfix;

namespace {

struct PlayerRecord : GameRecords {
    PlayerRecord() : GameRecords(TestTables({})) {
        HearWindows<int, std::int64_t>(EventIdType::PLAYER_ATTR_CHANGE);
        Hear<std::int64_t, std::int64_t>(EventIdType::PLAYER_LEVEL_CHANGE);
        for (const auto key : {EventIdType::UPDATE_PLAYER_NAME, EventIdType::UPDATE_PLAYER_HEAD,
                               EventIdType::UPDATE_PLAYER_INFO, EventIdType::VIP_REWARD}) {
            HearWindows<>(key);
        }
    }
    void PushPlayer(const Values& values, const std::string& name, int vipRewardCount = 0) {
        update_player_s2c push;
        for (const auto& [key, value] : values) {
            // Adding the entry sets its key, and rbegin() then finds that same last entry for the
            // value, so the two lines belong together.
            push.mutable_player()->add_props()->set_k(key);
            push.mutable_player()->mutable_props()->rbegin()->set_v(value);
        }
        push.mutable_player()->set_player_name(name);
        // A count of zero leaves the counter out of the push altogether.
        if (vipRewardCount > 0) {
            ttc_props& counter = *push.mutable_player()->add_ttc_props();
            counter.set_type(AttrKeyDefine::PLAYER_VIP_DAILY_REWARD);
            counter.set_count(vipRewardCount);
        }
        Push(push);
    }
    PlayerInfoData& player = *PlayerComponent::Instance().PlayerInfoData;
};

}  // namespace

TEST_F(PlayerRecord, TheLoginIsNoNewsAndEverythingAfterItIs) {
    PushPlayer({{1, 12}, {4, 3}, {7, 50}}, "", 2);
    EXPECT_EQ(Heard(),
              "PLAYER_ATTR_CHANGE(1,12) PLAYER_ATTR_CHANGE(7,50) UpdatePlayerName() UpdatePlayerHead() ")
        << "the first name is a change even when it is empty";
    // Level 12 becomes 14 and the reward count 2 becomes 3, so both are announced now. The login
    // push had no earlier values to compare with.
    PushPlayer({{1, 14}}, "Ann", 3);
    EXPECT_EQ(Heard(),
              "PLAYER_ATTR_CHANGE(1,14) vip_reward() UpdatePlayerName() PLAYER_LEVEL_CHANGE(12,14) "
              "UpdatePlayerInfo() ");
    Push(update_player_s2c());
    EXPECT_EQ(Heard(), "") << "a push without a player takes no name away";
    EXPECT_EQ(player.PlayerName(), "Ann");
    EXPECT_EQ(player.GetTtcDataCountByType(AttrKeyDefine::PLAYER_VIP_DAILY_REWARD), 3);
    EXPECT_TRUE(PlayerHelper::IsReachTarLevel(14));
    EXPECT_FALSE(PlayerHelper::IsReachTarLevel(15));
}

TEST_F(PlayerRecord, DaysAreWhole) {
    const int now = static_cast<int>(TimeHelper::ServerNowSeconds());
    // The first time is one second short of a day and gives 0 days. The second is 10 days and 5
    // hours ago and gives 10.
    player.UpdateTime(now - 86399, now - 10 * 86400 - 5 * 3600);
    EXPECT_EQ(player.ServerOpenDays(), 0);
    EXPECT_EQ(player.PlayerCreateDays(), 10);
}
