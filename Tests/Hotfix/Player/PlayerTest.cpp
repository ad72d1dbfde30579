/*
 * Feeds player updates to the client's data and checks what follows from them: events, day counts,
 * daily rewards, names and the level-up window. Most tests push a message as the server would and
 * compare the recorded events as one string, in order. Reading that string also empties it, so
 * each comparison covers only what happened since the last one. The tables are small ones written
 * for these tests, and their texts serve as the expected tips.
 */
#include "Hotfix/Core/EventIdType.h"
#include "Hotfix/Core/Game.h"
#include "Hotfix/Net/TimeHelper.h"
#include "Hotfix/Player/PlayerComponent.h"
#include "Hotfix/Player/VipHelper.h"
#include "Hotfix/Proto/player.pb.h"
#include "Hotfix/Units/AttrKeyDefine.h"
#include "Tests/Support/GameRecords.h"
#include "Tests/Support/TestTables.h"
#include "Tests/Support/Windows.h"

using namespace Hotfix;

namespace {

struct PlayerRecord : GameRecords {
    PlayerRecord()
        : GameRecords(TestTables({
              {"const_params", "Id  values\n1007  4, 12\n"},
              {"language_proto",
               "Id  c_english\n"
               "362  tags\n"
               "363  spaces\n"
               "364  empty\n"
               "365  long\n"
               "366  short\n"
               "396  level {0}\n"
               "613  later\n"},
          })) {
        Record(EventIdType::PLAYER_ATTR_CHANGE);
        Record(EventIdType::PLAYER_LEVEL_CHANGE);
        for (const auto key : {EventIdType::UPDATE_PLAYER_NAME, EventIdType::UPDATE_PLAYER_HEAD,
                               EventIdType::UPDATE_PLAYER_INFO, EventIdType::VIP_REWARD}) {
            Record(key);
        }
    }
    // Builds an update from pairs of key and value. The name is set even if it is empty, so it
    // counts as sent; the reward counter is left out when its count is 0.
    void PushPlayer(const Values& values, const std::string& name, int vipRewardCount = 0) {
        update_player_s2c push;
        for (const auto& [key, value] : values) {
            push.mutable_player()->add_props()->set_k(key);
            push.mutable_player()->mutable_props()->rbegin()->set_v(value);
        }
        push.mutable_player()->set_player_name(name);
        if (vipRewardCount > 0) {
            ttc_props& counter = *push.mutable_player()->add_ttc_props();
            counter.set_type(AttrKeyDefine::PLAYER_VIP_DAILY_REWARD);
            counter.set_count(vipRewardCount);
        }
        Push(push);
    }
    // Refers to the component's own data, so it shows the result of each push. It is bound after
    // the base class is constructed, which must have created the component by then.
    PlayerInfoData& player = *PlayerComponent::Instance().PlayerInfoData;
};

}  // namespace

TEST_F(PlayerRecord, OnlyUpdatesAfterTheLoginRaiseAllEvents) {
    PushPlayer({{1, 12}, {4, 3}, {7, 50}}, "", 2);
    EXPECT_EQ(Recorded(),
              "PLAYER_ATTR_CHANGE(1,12) PLAYER_ATTR_CHANGE(7,50) UpdatePlayerName() UpdatePlayerHead() ")
        << "the first name counts as a change, even if empty";
    // The level rises from 12 to 14 and the reward count from 2 to 3, and both now raise events
    // that the first push didn't. The head is unchanged and raises none.
    PushPlayer({{1, 14}}, "Ann", 3);
    EXPECT_EQ(Recorded(),
              "PLAYER_ATTR_CHANGE(1,14) vip_reward() UpdatePlayerName() PLAYER_LEVEL_CHANGE(12,14) "
              "UpdatePlayerInfo() ");
    Push(update_player_s2c());
    EXPECT_EQ(Recorded(), "") << "a push without a player changes nothing";
    EXPECT_EQ(player.PlayerName(), "Ann");
    EXPECT_EQ(player.GetTtcDataCountByType(AttrKeyDefine::PLAYER_VIP_DAILY_REWARD), 3);
    EXPECT_TRUE(PlayerHelper::IsReachTarLevel(14));
    EXPECT_FALSE(PlayerHelper::IsReachTarLevel(15));
}

TEST_F(PlayerRecord, DaysAreRoundedDown) {
    const int now = static_cast<int>(TimeHelper::ServerNowSeconds());
    // One second less than a day counts as 0 days, and ten days and five hours as 10.
    player.UpdateTime(now - 86399, now - 10 * 86400 - 5 * 3600);
    EXPECT_EQ(player.ServerOpenDays(), 0);
    EXPECT_EQ(player.PlayerCreateDays(), 10);
}

TEST_F(PlayerRecord, VipRewardsAreGivenOnceADayAndLevel) {
    const auto now = static_cast<int>(TimeHelper::ServerNowSeconds());
    // The reward of level 2 is taken only in the first case. The second claim is for level 1, and
    // the third is a day old.
    for (const auto& [takenAt, level, isTaken] :
         {std::tuple(now, 2, true), {now, 1, false}, {now - 86400, 2, false}}) {
        update_player_s2c push;
        ttc_props& claim = *push.mutable_player()->add_ttc_props();
        claim.set_type(AttrKeyDefine::PLAYER_VIP_DAILY_REWARD);
        claim.set_time(takenAt);
        claim.set_count(level);
        Push(push);
        EXPECT_EQ(VipHelper::VipDailyRewardReceived(2), isTaken) << takenAt - now << ", at level " << level;
    }
}

TEST_F(PlayerRecord, NamesAreCheckedBeforeTheRequest) {
    // Counts the requests that reach the server, which must stay at 0 while names are refused.
    int asked = 0;
    Answer<reset_name_c2s, reset_name_s2c>([&](const reset_name_c2s&) {
        ++asked;
        return reset_name_s2c();
    });
    Record(EventIdType::ShowSystemTips);
    Record(EventIdType::GUIDE_PASS);
    // The table allows a width of 4 to 12, where a Chinese character counts as 2: seven of them
    // make 14, which is too long. "An n</size>" also contains a space but gets the tip about tags,
    // so tags are checked first. The wide space U+3000 counts as a space too.
    const std::pair<const char*, const char*> refused[] = {
        {"</color>", "tags"},       {"An n</size>", "tags"},  {"", "empty"},
        {"    ", "spaces"},         {"An\u3000na", "spaces"}, {"Ann", "short"},
        {"七七七七七七七", "long"}, {"1234567890123", "long"}};
    for (const auto& [name, tip] : refused) {
        PlayerHelper::SetName(name);
        EXPECT_EQ(Recorded(), std::string("ShowSystemTips(") + tip + ") ") << name;
    }
    EXPECT_EQ(asked, 0);

    bool done = false;
    // Two letters and one Chinese character have a width of 2 + 2 = 4, just the minimum. The
    // answer comes within the call, so the callback has run when it returns.
    PlayerHelper::SetName("An七", [&] { done = true; });
    EXPECT_TRUE(done);
    EXPECT_EQ(Recorded(), "UpdatePlayerName() GuidePassEvent(SetPlayerNameSuccess) ");
    EXPECT_EQ(player.PlayerName(), "An七");
}

TEST(LevelUp, OpensItsWindowAndNewSystems) {
    Windows windows;
    Game::Player().AddComponent<PlayerComponent>(std::int64_t{1});
    // Keeps only the systems of the latest event, as each one replaces the list.
    struct Opened : AEvent<std::vector<int>> {
        void Run(std::vector<int> systems) override { opened = std::move(systems); }
        std::vector<int> opened;
    };
    const auto heard = std::make_shared<Opened>();
    Game::EventSystem().RegisterEvent(std::string(EventIdType::NEW_SYSTEM_OPEN.id), heard);

    player_info player;
    player.add_props()->set_k(AttrKeyDefine::PLAYER_LEVEL);
    // The first update only sets the level, as at login, and must not open the window. The second
    // raises it from 4 to 8 and does.
    for (const int level : {4, 8}) {
        player.mutable_props(0)->set_v(level);
        PlayerComponent::Instance().PlayerInfoData->UpdateData(player);
        EXPECT_EQ(Windows::IsVisible("UILevelUp"), level == 8);
    }
    EXPECT_EQ(heard->opened, (std::vector{34, 35}));
}
