/*
 * Checks friends, their gifts and mails, and the hunt for a boss, partly on records alone and
 * partly through the window. FriendRecords feeds server messages to the client's components under
 * a small config table, while Friends drives a whole client against the practice server. A Friends
 * test calls Open or logs in itself before it does anything else. Some tests hand a made-up view
 * to OpenView, which puts the component into the needed state without the server.
 */
#include <gtest/gtest.h>

#include "Hotfix/Bag/ItemDefine.h"
#include "Hotfix/Config/ConfigComponent.h"
#include "Hotfix/Config/ConstProtoDefine.h"
#include "Hotfix/Config/Rows/Constants.h"
#include "Hotfix/Net/TimeHelper.h"
#include "Hotfix/Proto/mail.pb.h"
#include "Hotfix/Social/FriendComponent.h"
#include "Hotfix/UI/UIComponent.h"
#include "Hotfix/Units/AttrKeyDefine.h"
#include "Practice/Servers/Player.h"
#include "Tests/Support/Battles.h"
#include "Tests/Support/GameRecords.h"
#include "Tests/Support/TestTables.h"
#include "Tests/Support/Watched.h"

using namespace Hotfix;
using namespace std::chrono_literals;

namespace {

struct Friends : testing::Test {
    // Members are built in this order and destroyed in reverse, so watched exists before the
    // client and outlasts it.
    const Watched watched;
    Client client;

    void Open() {
        client.LogIn();
        client.Click("UILobbyTop/friendBtn");
        ASSERT_TRUE(client.Shows("UIFriend"));
    }
    bool HasFriends(int count) {
        // Waits for exactly this number and returns false if it isn't reached in time. A new
        // player starts with one friend.
        return client.Until([&] { return client.Count("UIFriend/friendListViewRoot/LoopList") == count; });
    }
};

// One energy point every 600 seconds, up to 10.
struct FriendRecords : GameRecords {
    FriendRecords() : GameRecords(TestTables({{"const_params", "Id  values\n1038  600\n1040  10\n"}})) {}
};

}  // namespace

TEST_F(FriendRecords, EnergyRegeneratesUpToItsLimit) {
    // With 3 sent and 1900 seconds gone, 1900 / 600 gives 3 whole intervals, so the energy is 3 +
    // 3 = 6, and the fourth interval ends after 2400 seconds, 500 from now. The limit stops
    // regeneration but doesn't cut what the server sent: 8 + 2 = 10 is full, and 12 stays 12. In
    // the last case 10 - INT32_MIN doesn't fit into an int, so the missing energy can't be
    // calculated in that type.
    constexpr struct {
        int sent, ago;  // the energy that the server sent, and how many seconds ago it last regenerated
        int now, next;  // expected energy, and seconds until the next point; 0: full
    } cases[] = {{3, 0, 3, 600},    {3, 1900, 6, 500}, {8, 1200, 10, 0},
                 {8, 86400, 10, 0}, {12, 1900, 12, 0}, {INT32_MIN, 1200, INT32_MIN + 2, 600}};
    auto& friends = FriendComponent::Instance();
    for (const auto& [sent, ago, energy, next] : cases) {
        const std::int64_t now = TimeHelper::ServerNowSeconds();
        get_firend_s2c view;
        view.set_power(sent);
        view.set_last_recovery_time(static_cast<int>(now - ago));
        friends.OpenView(view);
        EXPECT_EQ(friends.EnergyCache(), energy) << sent << " sent, " << ago << " seconds ago";
        EXPECT_EQ(friends.NextEnergyTime(), next == 0 ? 0 : now + next)
            << sent << " sent, " << ago << " seconds ago";
    }
}

TEST_F(FriendRecords, OnlyTodaysGiftsCount) {
    const auto now = static_cast<int>(TimeHelper::ServerNowSeconds());
    // A time 86400 seconds ago lies on an earlier day whatever the hour is, so its 30 gifts no
    // longer count. A counter whose time is 0 does count. The first pair sets the type of the
    // whole list.
    for (const auto& [time, counted] : {std::pair(now, 30), {now - 86400, 0}, {0, 30}}) {
        update_player_s2c push;
        ttc_props& counter = *push.mutable_player()->add_ttc_props();
        counter.set_type(AttrKeyDefine::FRIEND_GIFT_GIVE_TIME);
        counter.set_time(time);
        counter.set_count(30);
        Push(push);
        EXPECT_EQ(FriendComponent::CurGiveGiftTime(), counted) << time;
    }
}

TEST_F(Friends, GiftsRequestsAndMailsReachFriends) {
    client.LogIn();
    EXPECT_TRUE(client.Until([&] { return client.IsDotted("UILobbyTop/friendBtn"); }));
    client.Click("UILobbyTop/friendBtn");
    ASSERT_TRUE(client.Shows("UIFriend/friendListViewRoot/LoopList/0"));
    client.Click("UIFriend/friendListViewRoot/oneKeyBtn");
    ASSERT_TRUE(client.Shows("UIReward"));
    client.Click("UIReward/btnCollect");
    ASSERT_TRUE(client.Hides("UIReward"));
    EXPECT_EQ(client.Owns(CurrencyDefine::FriendHeart), 1);
    client.Click("UIFriend/friendListViewRoot/oneKeyBtn");
    EXPECT_TRUE(client.Sees("UISystemTips")) << "nothing is left to give or to take";

    EXPECT_TRUE(client.Until([&] { return client.IsDotted("UIFriend/tabGroup/2"); }));
    client.Click("UIFriend/tabGroup/2");
    ASSERT_TRUE(client.Shows("UIFriend/requestViewRoot/LoopList/0"));
    EXPECT_TRUE(client.Until([&] { return !client.IsDotted("UIFriend/tabGroup/2"); })) << "now seen";
    client.Click("UIFriend/requestViewRoot/LoopList/0/agreeBtn");
    EXPECT_TRUE(client.Until([&] { return client.Count("UIFriend/requestViewRoot/LoopList") == 0; }));
    client.Click("UIFriend/tabGroup/1");
    ASSERT_TRUE(client.Shows("UIFriend/recommendViewRoot/LoopList/0"));
    client.Click("UIFriend/recommendViewRoot/LoopList/0/invitationBtn");
    EXPECT_TRUE(client.Until([&] { return client.Count("UIFriend/recommendViewRoot/LoopList") == 3; }));
    // The next player has moved up to cell 0, so a second tap that was accepted would invite him
    // and leave 2.
    client.finger.Click(client.Part("UIFriend/recommendViewRoot/LoopList/0/invitationBtn"));
    client.Step(10);
    EXPECT_EQ(client.Count("UIFriend/recommendViewRoot/LoopList"), 3) << "a double tap invites one player";
    client.Click("UIFriend/tabGroup/0");
    // The friend from the beginning, the one whose request was accepted and the invited one make 1
    // + 1 + 1 = 3.
    EXPECT_TRUE(HasFriends(3));

    client.Click("UIFriend/friendListViewRoot/LoopList/0/headRoot/headBtn");
    ASSERT_TRUE(client.Shows("UIPlayerInformation"));
    client.Click("UIPlayerInformation/sendOutBtn");
    ASSERT_TRUE(client.Shows("UIFriendMail"));
    client.Type("UIFriendMail/mailInput", "Hello!");
    client.Click("UIFriendMail/sendBtn");
    ASSERT_TRUE(client.Hides("UIFriendMail"));
    client.Click("UIPlayerInformation/deleteBtn");
    ASSERT_TRUE(client.Shows("UIConfirm"));
    client.Click("UIConfirm/yesBtn");
    ASSERT_TRUE(client.Shows("UIPlayerInformation/addBtn"));
    client.Click("UIPlayerInformation/closeBtn");
    EXPECT_TRUE(HasFriends(2));
}

TEST_F(Friends, ABossIsSearchedFoughtAndRanked) {
    Open();
    const std::string hunt = "UIFriend/welfareViewRoot";
    client.Click("UIFriend/tabGroup/3");
    client.Click(hunt + "/searchBtn");
    ASSERT_TRUE(client.Shows("UIReward"));
    client.Click("UIReward/btnCollect");
    ASSERT_TRUE(client.Shows(hunt + "/hitBossBtn"));
    EXPECT_EQ(client.Text(hunt + "/hpTxt"), "100%");
    client.Click(hunt + "/hitBossBtn");
    ASSERT_TRUE(client.Shows("UIRoleTeam/LoopList/2"));
    HuntTogether(client);
    EXPECT_NE(client.Text("UIFriendBossSettlement/damageValueTxt"), "0");
    // The score is kept now, as the ranking that it is compared with opens only after this window
    // has been left.
    const std::string score = client.Text("UIFriendBossSettlement/scoreValueTxt");
    client.Click("UIFriendBossSettlement/getBtn");
    ASSERT_TRUE(client.Shows(hunt + "/rankBtn"));
    client.Click(hunt + "/rankBtn");
    ASSERT_TRUE(client.Shows("UIFriendBossDamageRank/LoopList/6")) << "the player is ranked";
    // This was the player's only hunt, so the ranked damage equals the score of this one fight,
    // apart from the sign in front.
    EXPECT_EQ(score, "+ " + client.Text("UIFriendBossDamageRank/myInfo/damageValueTxt"));
    const std::string rank = client.Text("UIFriendBossDamageRank/myInfo/indexTxt");

    // The hunters are rewarded by mail when the week is over.
    client.world.Game().MoveClock(24h * 7);
    // Asks the server directly, without the mail window. The mails below refer into this reply, so
    // it has to stay alive until the last check.
    const auto reply = client.Ask(get_mail_info_c2s());
    const auto& mails = dynamic_cast<const get_mail_info_s2c&>(*reply).mails();
    const auto reward = std::ranges::find(mails, "mail_friend_boss_board_rank", &mail_info::mail_tid);
    // The iterator is dereferenced below, so a missing mail has to end the test here.
    ASSERT_NE(reward, mails.end());
    EXPECT_EQ(reward->kv(0).value(), rank);
    EXPECT_EQ(reward->attachments_size(), 3);
}

TEST_F(Friends, TheRewardsOfABossBeginWithTheFirst) {
    client.LogIn();
    reward_info gold;
    gold.set_type(2);
    gold.set_tid(CurrencyDefine::Gold);
    gold.set_count(1);
    UIComponent::Instance().Show("UIFriendBossSettlement", 1000, std::vector(9, gold));
    client.Click("UIFriendBossSettlement/rewardRoot/0");
    EXPECT_TRUE(client.Shows("UIItemInfo"));
}

TEST_F(Friends, TheirTabsBeginAtTheTop) {
    Open();
    get_firend_s2c view;
    // Thirty players are more than the list can show at once, so it can be scrolled.
    for (int sid = 1; sid <= 30; ++sid) view.add_players()->set_sid(sid);
    FriendComponent::Instance().OpenView(view);
    const std::string first = "UIFriend/recommendViewRoot/LoopList/0";
    client.Click("UIFriend/tabGroup/1");
    ASSERT_TRUE(client.Shows(first));
    client.Swipe("UIFriend/recommendViewRoot/LoopList", {0, 500});
    ASSERT_TRUE(client.Hides(first));
    // The swipe has hidden the first row, so it is seen again only if leaving the tab and coming
    // back resets the position.
    client.Click("UIFriend/tabGroup/0");
    client.Click("UIFriend/tabGroup/1");
    EXPECT_TRUE(client.Shows(first));
}

TEST_F(Friends, TheEnergyCountdownDisappearsWhenTheEnergyIsFull) {
    Open();
    const std::string list = "UIFriend/friendListViewRoot";
    get_firend_s2c view;
    // One point is missing and the interval has just begun, so the countdown runs at 99 of 100
    // until the minute added below fills it up.
    view.set_power(FriendComponent::EnergyUpperLimit() - 1);
    view.set_last_recovery_time(static_cast<int>(TimeHelper::ServerNowSeconds()));
    FriendComponent::Instance().OpenView(view);
    EXPECT_NE(client.Text(list + "/energyCountdownTxt"), "");
    client.world.Game().MoveClock(1min);
    EXPECT_TRUE(client.Until([&] { return client.Text(list + "/energyTxt") == "100/100"; }));
    client.Step(120);  // countdowns tick every second
    EXPECT_EQ(client.Text(list + "/energyCountdownTxt"), "");
}

TEST_F(Friends, FightsMayBeFree) {
    Open();
    // Get returns a pointer to a const row, so the cast is needed to set the cost to 0. This
    // happens before the boss tab is opened.
    const_cast<const_params&>(*ConfigComponent::Get<const_params>(ConstProtoDefine::BATTLE_FRIEND_BOSS_COST))
        .values = {0};
    client.Click("UIFriend/tabGroup/3");
    client.Click("UIFriend/welfareViewRoot/searchBtn");
    client.Click("UIReward/btnCollect");
    client.Click("UIFriend/welfareViewRoot/hitBossBtn");
    EXPECT_TRUE(client.Shows("UIRoleTeam"));
}

TEST_F(Friends, ACoveredWindowCatchesUpOnChanges) {
    Open();
    ASSERT_TRUE(HasFriends(1));
    UIComponent::Instance().Show("UIBag");
    ASSERT_TRUE(client.Hides("UIFriend"));
    update_friends_s2c push;
    player_info& somebody = *push.add_friends()->mutable_friend_();
    somebody.set_sid(7);
    somebody.set_img("hero_brann");
    client.world.Game().Push(push);
    // The push has to be in the component before the window is uncovered. Otherwise it might
    // arrive while the window is visible, and catching up wouldn't be tested.
    ASSERT_TRUE(client.Until([] { return FriendComponent::Instance().CheckFriend(7); }));
    UIComponent::Instance().Hide("UIBag");
    ASSERT_TRUE(client.Shows("UIFriend"));
    EXPECT_TRUE(HasFriends(2));
}

TEST_F(Friends, TheirNamesAreUpToDateWhenTheWindowOpens) {
    Open();
    client.Click("UIFriend/CloseBtn");
    constexpr int firstFriend = 1;
    // The name changes on the server between two openings, so a list kept from the first one would
    // show the old name.
    client.world.Game().Change(
        [](Practice::Player& player) { player.ChangeInfo().set_player_name("Linnet"); }, firstFriend);
    client.Click("UILobbyTop/friendBtn");
    ASSERT_TRUE(client.Shows("UIFriend/friendListViewRoot/LoopList/0"));
    EXPECT_EQ(client.Text("UIFriend/friendListViewRoot/LoopList/0/nameTxt"), "Linnet");
}
