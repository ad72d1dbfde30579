/*
 * Checks the rules of levels, tickets, progress, rewards and idle time against small tables
 * written here, without windows or scenes. The fixture answers requests immediately, so a test can
 * start one and look at the result in the next line. Events that the components raise are
 * collected as text and compared through Recorded(), which starts afresh after each reading. A
 * request for which a test has prepared no answer gets none, and several tests use this to check
 * what happens without a reply.
 */
#include "Hotfix/Adventure/BattleResultComponent.h"
#include "Hotfix/Adventure/BossChallengeComponent.h"
#include "Hotfix/Adventure/Events.h"
#include "Hotfix/Adventure/IdleManagerComponent.h"
#include "Hotfix/Adventure/LevelDefine.h"
#include "Hotfix/Adventure/LevelHelper.h"
#include "Hotfix/Adventure/LevelManagerComponent.h"
#include "Hotfix/Adventure/LevelResComponent.h"
#include "Hotfix/Adventure/MainLevelComponent.h"
#include "Hotfix/Adventure/TeamManagerComponent.h"
#include "Hotfix/Adventure/TowerManagerComponent.h"
#include "Hotfix/Bag/LootHelper.h"
#include "Hotfix/Core/EventIdType.h"
#include "Hotfix/Net/TimeHelper.h"
#include "Hotfix/Player/PlayerComponent.h"
#include "Hotfix/Proto/battle.pb.h"
#include "Hotfix/Proto/idle.pb.h"
#include "Hotfix/Proto/levels.pb.h"
#include "Tests/Support/GameRecords.h"
#include "Tests/Support/TestTables.h"

using namespace Hotfix;

namespace {

// Just enough rows to tell the rules apart. In enter_conditions an entry is kind:value: kind 1
// asks for a player level and kind 2 for a passed main level, so "1:5, 2:102" needs player level 5
// and level 102. Some ids stand in several tables on purpose: 7 and 2001 are also main levels,
// with other rewards, so a lookup in the wrong table shows. The last chapter ends with 106, and
// the tower with 320.
const std::map<std::string, std::string> tables = {
    {"const_params",
     "Id  values\n"
     "1011  101\n"
     "1012  106\n"
     "1013  301\n"
     "1014  320\n"
     "1015  60\n"
     "1017  5\n"
     "1018  3600, 1\n"
     "1019  1\n"
     "1020  5\n"
     "1022  1\n"
     "1023  3\n"
     "1024  1\n"
     "1056  3600\n"},
    {"base_level_proto",
     "Id  c_map_id  c_name  c_power  pass_reward  enter_conditions\n"
     "101  1  one  10  1  1:99\n"
     "102  1  two  10  1\n"
     "103  2  three  20  1  1:5, 2:102\n"
     "104  2  four  20  1  3:5\n"
     "105  3  five  30  1  1:20\n"
     "106  3  six  30  1\n"
     "2001  9  main  7  9\n"
     "7  9  main  7  9\n"},
    {"map_info",
     "Id  level_limit  c_region  boss_level\n"
     "1  101, 102  1  2001, 2002\n"
     "2  103, 104  1  2003\n"
     "3  105, 106  2  2004\n"},
    {"boss_level_proto",
     "Id  c_name  first_pass_reward  pass_reward  enter_conditions\n"
     "2001  boss  5  6  2:101\n"
     "2002  boss  5  6  2:102\n"
     "2003  boss  5  6  2:103\n"
     "2004  boss  5  6  2:105\n"},
    {"resource_level_coin_proto", "Id  enter_conditions\n1  1:5\n2  2:1\n"},
    {"ap_level_proto", "Id  c_name  pass_reward\n7  ap  8\n"},
    {"friend_boss_level", "Id  boss_born\n7  3, 4\n"},
    {"language_script_proto", "Id  c_english\none  One\ntwo  Two\nap  Node\nmain  Main\n"},
    {"language_proto", "Id  c_english\n192  level {0}\n193  pass {0}\n"},
    {"level_play_mode", "Id  team_id  c_type_name\n1  9  main\n2  2  one\n3  3  two\n4  4  ap\n"},
    {"level_times_price",
     "Id  buy_type  item_id  buy_limit  enter_times_price\n"
     "2  1  11  10  10, 20, 40\n"
     "3  2  11  5  30\n"
     "4  0  11\n"},
    {"item_proto", "Id  type\n11  2\n"},
    {"team_proto", "Id\n1\n"},
    {"loot",
     "Id  type  c_drop_list\n"
     "1  2  1010001:50, 0:5\n"
     "2  2  1010003:1, 1010001:70\n"
     "3  3  1010001:1, 99:1\n"
     "4  1  0:5\n"},
};

// A client without windows that reads the tables above. Only the events named in the constructor
// appear in Recorded(), so an unexpected one among them fails a comparison too.
struct Levels : GameRecords {
    Levels() : GameRecords(TestTables(tables)) {
        Record(EventIdType::PLAYER_LEVEL_TIMES_CHANGE);
        Record(EventIdType::StartVorrim);
        Record(EventIdType::IDLE_REFRESH);
        Record(EventIdType::CHANGE_BOSSCHALLENGE_IDLE_LEVEL);
        Record(EventIdType::ShowSystemTips);
    }
    void SetPlayerLevel(int level) {
        update_player_s2c push;
        // The property with key 1 is the player's level.
        push.mutable_player()->add_props()->set_k(1);
        push.mutable_player()->mutable_props(0)->set_v(level);
        Push(push);
    }
    // Completes synchronously, as requests are answered immediately.
    static bool Battle(int level, int type) {
        bool accepted = false;
        // The values are passed as parameters because a coroutine copies these into its own frame,
        // whereas captures would die with the temporary lambda. The pointer to `accepted` is valid
        // only because the routine ends before this function returns.
        [](int level, int type, bool* accepted) -> Engine::Task<> {
            *accepted = co_await LevelManagerComponent::Instance().SendBattleRequest(level, type);
        }(level, type, &accepted)
                                                       .Forget();
        return accepted;
    }
    // Members are initialised after the base class, so Instance() is asked only when GameRecords
    // is set up.
    LevelManagerComponent& manager = LevelManagerComponent::Instance();
    MainLevelComponent& main = MainLevelComponent::Instance();
    // Read once for each test, so that all times in it refer to the same moment.
    const int now = static_cast<int>(TimeHelper::ServerNowSeconds());
};

}  // namespace

TEST_F(Levels, OpenByPlayerLevelAndPassedLevels) {
    SetPlayerLevel(10);
    // Level 103 needs player level 5, which 10 satisfies, and level 102, which is not passed yet.
    EXPECT_FALSE(LevelHelper::IsLevelUnlock(103, 1));
    // The message names the condition that is missing: text 193, "pass {0}", filled with the name
    // of 102.
    EXPECT_EQ(LevelHelper::GetUnlockLevelMessage(103, 1), "pass Two");
    main.AddPassLevel(102);
    EXPECT_TRUE(LevelHelper::IsLevelUnlock(103, 1));
    EXPECT_EQ(LevelHelper::GetUnlockLevelMessage(103, 1), "");
    EXPECT_TRUE(LevelHelper::IsLevelUnlock(104, 1)) << "a condition of an unknown kind holds";
    // Boss level 2001 asks for 101. Passing 102 covers it, because progress is one highest level.
    EXPECT_TRUE(LevelHelper::IsLevelUnlock(2001, 2)) << "boss levels wait for main levels";
    EXPECT_FALSE(LevelHelper::IsLevelUnlock(2, 4)) << "nobody passes a resource level";
    // By the table, level 101 needs player level 99, and the player has only 10.
    EXPECT_EQ(LevelHelper::GetNewestMap(), 1) << "the first chapter is always open";
    EXPECT_TRUE(LevelHelper::IsMapUnlock(1));
    // This reads the player level from a condition of kind 1, and GetUnlockLevel below the passed
    // level from kind 2. Level 105 has only "1:20", so there the second one throws.
    EXPECT_EQ(LevelHelper::GetCanEnterLevel(105, 1), 20);
    EXPECT_EQ(LevelHelper::GetUnlockLevel(103, 1), 102);
    EXPECT_THROW(LevelHelper::GetUnlockLevel(105, 1), std::logic_error);
    // Now the conditions of 101 and of 105, the first levels of chapters 1 and 3, are both met.
    SetPlayerLevel(99);
    EXPECT_EQ(LevelHelper::GetNewestMap(), 3);
    bool isDone = false;
    // The return value and `isDone` are separate answers. Chapter 3 can be entered and is not
    // done, whereas chapter 1 is done, since its last level 102 is passed, and can't be entered.
    EXPECT_TRUE(LevelHelper::CanInMap(3, isDone));
    EXPECT_FALSE(isDone);
    EXPECT_FALSE(LevelHelper::CanInMap(1, isDone));
    EXPECT_TRUE(isDone);
}

TEST_F(Levels, AreLookedUpInTheTableOfTheirType) {
    // As a main level, 2001 would give 9. Type 2 chooses the boss table, and there the first
    // reward, 5, before the ordinary 6.
    EXPECT_EQ(LevelHelper::GetLevelPassReward(2001, 2), std::vector{5}) << "for the first victory";
    EXPECT_EQ(LevelHelper::GetLevelPassReward(7, 7), std::vector{8});
    EXPECT_EQ(LevelHelper::GetLevelPassReward(7, 9), std::vector{9}) << "a main level's";
    EXPECT_EQ(LevelHelper::GetLevelName(7, 7), "Node");
    EXPECT_EQ(LevelHelper::GetLevelName(7, 9), "Main");
    // The row lists the bosses 3 and 4, and the first is taken.
    EXPECT_EQ(LevelHelper::GetLevelFinalBossId(7, 9), 3);
    // The table of this type has no column for power, which then counts as 0.
    EXPECT_EQ(LevelHelper::GetLevelPower(7, 7), 0);
    EXPECT_EQ(LevelHelper::GetLevelPower(103, 1), 20);
}

TEST_F(Levels, MainLevelsContinueChapterByChapter) {
    EXPECT_EQ(main.NextLevel(), 101);
    main.SendGetLevelDataRequest().Forget();
    EXPECT_EQ(main.CurMap(), 1) << "without a reply";
    get_level_common_info_s2c progress;
    progress.set_max_level(102);
    // The reply is captured by reference, so changing `progress` later changes what the server
    // answers.
    Answer<get_level_common_info_c2s, get_level_common_info_s2c>([&](const auto&) { return progress; });
    main.SendGetLevelDataRequest().Forget();
    EXPECT_EQ(main.CurMap(), 1) << "follows from the progress";
    main.GotoNewLevel();
    EXPECT_EQ(Recorded(), "StartVorrim(102,1) ")
        << "the player stays on a chapter's last level until he moves on";
    // 102 is passed, but the next chapter begins with 103, which needs player level 5.
    EXPECT_FALSE(main.IsCurMapPass());
    SetPlayerLevel(5);
    EXPECT_TRUE(main.IsCurMapPass());

    int recorded = 0;
    Answer<record_level_section_info_c2s, record_level_section_info_s2c>([&](const auto& request) {
        recorded = request.section();
        return record_level_section_info_s2c();
    });
    main.GotoNextMap().Forget();
    // Entering the next chapter is reported to the server with the chapter's number.
    EXPECT_EQ(recorded, 2);
    EXPECT_EQ(main.CurMap(), 2);
    EXPECT_EQ(Recorded(), "StartVorrim(103,1) ");
    // The server now reports less than the client already knows, and the larger value has to win.
    progress.set_max_level(101);
    main.SendGetLevelDataRequest().Forget();
    EXPECT_EQ(main.LastPassLevel(), 102) << "progress never decreases";
    main.AddPassLevel(106);
    // There is no level after 106, so it stays the next one.
    EXPECT_EQ(main.NextLevel(), 106);
}

TEST_F(Levels, OnlyWonBattlesCountAsProgress) {
    battle_common_level_s2c won;
    won.set_take_time(500);
    int team = 0;
    Answer<battle_common_level_c2s, battle_common_level_s2c>([&](const auto& request) {
        team = request.team();
        return won;
    });
    EXPECT_TRUE(Battle(101, LevelDefine::LEVEL_TYPE_MAIN));
    // The row of type 1 in level_play_mode names team 9, which main levels must ignore.
    EXPECT_EQ(team, 1) << "whatever the table says";
    EXPECT_TRUE(main.IsPassLevel(101));
    EXPECT_EQ(IdleManagerComponent::Instance().GetIdleLevel(), 101);
    EXPECT_EQ(Recorded(), "IdleRefresh() ");

    battle_boss_level_s2c boss;
    boss.set_count(4);
    boss.set_time(now);
    // In this reply 0 marks a victory and 1 a defeat, so the first battle must not count as passed
    // and the second must.
    boss.set_is_win(1);
    Answer<battle_boss_level_c2s, battle_boss_level_s2c>([&](const auto&) { return boss; });
    auto& challenge = BossChallengeComponent::Instance();
    EXPECT_TRUE(Battle(2001, LevelDefine::LEVEL_TYPE_BOSS_CHALLENGE));
    // Type 2 and four tickets: the count from the reply is taken over after a defeat as well.
    EXPECT_EQ(Recorded(), "PlayerLevelTimesChange(2,4) ");
    EXPECT_FALSE(challenge.IsPassLevel(2001));
    boss.set_is_win(0);
    EXPECT_TRUE(Battle(2001, LevelDefine::LEVEL_TYPE_BOSS_CHALLENGE));
    EXPECT_TRUE(challenge.IsPassLevel(2001));
    EXPECT_EQ(challenge.IdleLevel(), 2001);
    EXPECT_TRUE(BattleResultComponent::Instance().IsInBattle);
}

TEST_F(Levels, ARefusedBattleChangesNothing) {
    const auto& result = BattleResultComponent::Instance();
    Answer<battle_common_level_c2s, battle_common_level_s2c>([&](const auto&) {
        // The flag is set before the request goes out, so it is already true while the server
        // answers. A refusal has to clear it again.
        EXPECT_TRUE(result.IsInBattle);
        battle_common_level_s2c refused;
        refused.set_code(7);
        return refused;
    });
    EXPECT_FALSE(Battle(101, LevelDefine::LEVEL_TYPE_MAIN));
    EXPECT_FALSE(result.IsInBattle);
    EXPECT_EQ(Recorded(), "ShowSystemTips(server error : 7) ");
    // Nothing answers battles of this type here. A missing reply has to clear the flag just as a
    // refusal does.
    EXPECT_FALSE(Battle(301, LevelDefine::LEVEL_TYPE_TOWER)) << "no answer";
    EXPECT_FALSE(result.IsInBattle);
    EXPECT_FALSE(main.IsPassLevel(101));
}

TEST_F(Levels, TicketsRefillByTheRuleOfTheirType) {
    // 7300 s hold two whole intervals of 3600 s and 100 s more. Two tickets become four, the
    // remainder keeps the refresh time at now - 100, and the next ticket is due 3600 s after that,
    // at now + 3500.
    manager.UpdateTicket(LevelDefine::LEVEL_TYPE_TOWER, 2, now - 7300);
    LevelTicketData& tower = *manager.GetTicketDataByKey(LevelDefine::LEVEL_TYPE_TOWER);
    EXPECT_EQ(tower.Count(), 4);
    EXPECT_EQ(tower.RefreshTime(), now - 100);
    EXPECT_EQ(tower.CurCountRefreshTime(), now + 3500);
    // Exactly one interval gives no ticket yet. It has to be exceeded.
    manager.UpdateTicket(LevelDefine::LEVEL_TYPE_TOWER, 2, now - 3600);
    EXPECT_EQ(tower.Count(), 2) << "only after the interval";
    // The distance from this time to now doesn't fit into 32 bits, so it must be computed with
    // more.
    manager.UpdateTicket(LevelDefine::LEVEL_TYPE_TOWER, 2, INT32_MIN);
    EXPECT_TRUE(tower.IsFullTimes()) << "whatever time the server gives";

    // 90000 s are 25 hours, so a day has changed since. Boss tickets then go straight up to 5 and
    // don't grow by the hour.
    manager.UpdateTicket(LevelDefine::LEVEL_TYPE_BOSS_CHALLENGE, 1, now - 90000);
    LevelTicketData& boss = *manager.GetTicketDataByKey(LevelDefine::LEVEL_TYPE_BOSS_CHALLENGE);
    EXPECT_EQ(boss.Count(), 5);
    EXPECT_TRUE(boss.IsFullTimes());
    manager.UpdateTicket(LevelDefine::LEVEL_TYPE_BOSS_CHALLENGE, 1500, now - 90000);
    // Only the displayed number stops at 999. The real count stays 1500.
    EXPECT_EQ(boss.ShowCount(), 999) << "a new day doesn't remove bought tickets";
    EXPECT_EQ(boss.Count(), 1500);
    app.Step();
    TimeHelper::UpdateServerTime(2'200'000'000'000);  // in 2039, whose seconds need more than 32 bits
    EXPECT_EQ(boss.Count(), 1500);
    // The refresh time moves on with the new day although the count stays the same.
    EXPECT_EQ(boss.RefreshTime(), 2'200'000'000);
    EXPECT_FALSE(manager.IsEnoughToEnterLevel(LevelDefine::LEVEL_TYPE_RES_GOLD)) << "not known yet";
}

// An empty entry for it would crash the client when it closes.
TEST_F(Levels, ATypeWithoutRulesInTheTablesHasNoTickets) {
    EXPECT_THROW(manager.UpdateTicket(LevelDefine::LEVEL_TYPE_SINGLE_PVE, 1, now), std::out_of_range);
    // The failed update must not leave an entry behind, and asking for one must not create it.
    EXPECT_FALSE(manager.IsEnoughToEnterLevel(LevelDefine::LEVEL_TYPE_SINGLE_PVE));
}

TEST_F(Levels, TicketPricesRiseOrStayTheSame) {
    for (const int type : {2, 3, 4}) manager.UpdateTicket(type, 0, now);
    // Sets how many were bought today and how many of item 11 the player owns, then asks how many
    // more he can buy. The item keeps the same sid, so later calls replace its number.
    const auto canBuy = [this](int type, int bought, int owned) {
        manager.UpdateTicketBuyCount(type, bought, now);
        PushItems({Item("pay", 11, owned)});
        return manager.GetTicketDataByKey(type)->CanBuyCount();
    };
    // The prices are 10, 20 and 40. After one purchase the next two cost 20 + 40 = 60, so 55 pays
    // for one and 60 for two.
    EXPECT_EQ(canBuy(2, 1, 55), 1);
    EXPECT_EQ(canBuy(2, 1, 60), 2);
    EXPECT_EQ(canBuy(2, 1, 1000), 2) << "there is no further price";
    EXPECT_EQ(canBuy(2, 3, 1000), 0);
    // Three have been bought by now, so the list is used up and the last price stays: 3 * 40 =
    // 120.
    EXPECT_EQ(manager.GetTicketDataByKey(2)->GetTotalCostNum(3), 120);
    // A single price applies to every purchase: 100 / 30 gives 3. With four bought, the limit of 5
    // leaves only one.
    EXPECT_EQ(canBuy(3, 0, 100), 3);
    EXPECT_EQ(canBuy(3, 4, 100), 1);
    // 5 - 9 is negative and must become 0.
    EXPECT_EQ(canBuy(3, 9, 100), 0) << "more than the limit allows by now";
    // The row names item 11, but with buy_type 0 nothing is needed.
    EXPECT_EQ(manager.GetTicketDataByKey(4)->BuyNeedItemTid(), 0);
    manager.UpdateTicketBuyCount(2, 3, now - 90000);
    EXPECT_EQ(manager.GetTicketDataByKey(2)->CurPriceIndex(), 0) << "yesterday's don't count";
}

TEST_F(Levels, BoughtTicketsAreAdded) {
    int bought = 0;
    Answer<buy_level_enter_count_c2s, buy_level_enter_count_s2c>([&](const auto& request) {
        bought += request.count();
        buy_level_enter_count_s2c reply;
        reply.set_count(4);
        reply.set_time(now);
        reply.set_buy_count(bought);
        reply.set_buy_time(now);
        return reply;
    });
    // Must not reach the server. Its reply would record one more event than the single one
    // expected at the end.
    manager.BuyLevelTimes(LevelDefine::LEVEL_TYPE_BOSS_CHALLENGE, 0).Forget();
    EXPECT_EQ(bought, 0);
    manager.BuyLevelTimes(LevelDefine::LEVEL_TYPE_BOSS_CHALLENGE, 2).Forget();
    const auto& boss = *manager.GetTicketDataByKey(LevelDefine::LEVEL_TYPE_BOSS_CHALLENGE);
    // The index counts from 0, and it comes from the buy_count in the reply.
    EXPECT_EQ(boss.CurPriceIndex(), 2) << "the next one has the third price";
    EXPECT_EQ(Recorded(), "PlayerLevelTimesChange(2,4) ");
}

TEST_F(Levels, ProgressAndTicketsComeFromTheServer) {
    auto& challenge = BossChallengeComponent::Instance();
    challenge.SendGetLevelDataRequest().Forget();
    EXPECT_FALSE(challenge.Inited()) << "no reply: the next window asks again";
    Answer<get_level_boss_info_c2s, get_level_boss_info_s2c>([&](const auto&) {
        get_level_boss_info_s2c reply;
        reply.set_count(3);
        reply.set_time(now);
        auto& level = *reply.add_levels();
        level.set_level_tid(2002);
        level.add_bosses()->set_tid(7);
        // Only limb 4 is reported as broken, yet the question about 5 below must be answered with
        // yes.
        level.mutable_bosses(0)->add_parts(4);
        return reply;
    });
    challenge.SendGetLevelDataRequest().Forget();
    EXPECT_TRUE(challenge.Inited());
    EXPECT_TRUE(challenge.IsPassLevel(2002));
    EXPECT_TRUE(challenge.IsBossPartBroken(2002, 7, 5)) << "the back limbs are one part";

    Answer<get_level_tower_info_c2s, get_level_tower_info_s2c>([&](const auto&) {
        get_level_tower_info_s2c reply;
        reply.set_max_level(305);
        reply.set_count(2);
        reply.set_time(now);
        return reply;
    });
    TowerManagerComponent::Instance().SendGetLevelDataRequest().Forget();
    // The reply gives only the highest floor, and passing it follows from that.
    EXPECT_TRUE(manager.IsPassLevel(305, LevelDefine::LEVEL_TYPE_TOWER));

    Answer<get_level_res_coin_info_c2s, get_level_res_coin_info_s2c>([&](const auto&) {
        get_level_res_coin_info_s2c reply;
        reply.set_count(1);
        reply.set_time(now);
        return reply;
    });
    LevelResComponent::Instance().SendGetResDataRequest(LevelDefine::LEVEL_TYPE_RES_GOLD).Forget();
    EXPECT_TRUE(manager.IsEnoughToEnterLevel(LevelDefine::LEVEL_TYPE_RES_GOLD));
    // One event for each request, with the type and the count from its reply: 2 for bosses, 3 for
    // the tower, 4 for gold. The first request, without a reply, has recorded none.
    EXPECT_EQ(Recorded(),
              "PlayerLevelTimesChange(2,3) PlayerLevelTimesChange(3,2) PlayerLevelTimesChange(4,1) ");
}

TEST_F(Levels, BrokenBossPartsAreRecorded) {
    auto& challenge = BossChallengeComponent::Instance();
    // The calls add up on the same boss. Limbs 2 and 3 are one part, so the count stays 1 after
    // {3}. {1, 4} adds two parts, and 5 belongs to the same part as 4, so it stays 3.
    const std::pair<std::vector<int>, int> counts[] = {{{2}, 1}, {{3}, 1}, {{1, 4}, 3}, {{5}, 3}};
    for (const auto& [parts, count] : counts) {
        challenge.UpdateOneBossData(2001, 7, parts);
        EXPECT_EQ(challenge.GetBrokenPartCount(2001, 7), count);
    }
    EXPECT_TRUE(challenge.IsAllPartBroken(2001, 7, {1, 2, 4}));
    // One missing part is enough: 1 is broken, 6 is not.
    EXPECT_FALSE(challenge.IsAllPartBroken(2001, 7, {1, 6}));
    EXPECT_FALSE(challenge.IsBossPartBroken(2002, 7, 1));
    EXPECT_FALSE(challenge.IsPassLevel(2002)) << "a query doesn't create a record";

    EXPECT_FALSE(BossChallengeHelper::IsSystemOpen());
    main.AddPassLevel(102);
    // 2001 asks for 101 and 2002 for 102. 2003 needs 103 and is not listed yet.
    EXPECT_EQ(challenge.GetBossChallengeLevelList(), (std::vector{2001, 2002}));
    EXPECT_TRUE(BossChallengeHelper::IsHaveNewLevelUnLock());
    // Skips 103 and 104, but as the highest passed level it opens both 2003 and 2004.
    main.AddPassLevel(105);
    EXPECT_EQ(BossChallengeHelper::GetShowList(2004), (std::vector{2001, 2002, 2003, 2004}));
    EXPECT_EQ(BossChallengeHelper::GetNewLevel(), 2004);
}

TEST_F(Levels, TheTowerListsTheNearestFloors) {
    auto& tower = TowerManagerComponent::Instance();
    // Needs a list that isn't empty, since front() and back() are undefined otherwise. That is why
    // the last check calls the component directly.
    const auto shown = [&] {
        const std::vector<int> levels = tower.GenerateTowerShowList();
        return std::pair(levels.front(), levels.back());
    };
    // The list reaches from five floors below the last passed one to ten above it, within 301 to
    // 320. With nothing passed it starts at 301 and ends at 311. After 308 it goes from 303 to
    // 318, and after 320 from 315 to the end.
    EXPECT_EQ(shown(), std::pair(301, 311));
    tower.AddPassLevel(308);
    EXPECT_EQ(shown(), std::pair(303, 318));
    tower.AddPassLevel(320);
    EXPECT_EQ(shown(), std::pair(315, 320));
    // Ten floors above this number would no longer fit into an int.
    tower.AddPassLevel(INT32_MAX);
    EXPECT_TRUE(tower.GenerateTowerShowList().empty()) << "beyond the last level";
}

TEST_F(Levels, LootIsMergedByItem) {
    std::string all;
    for (const reward_info& reward : LootHelper::GetLootRewardInfos({1, 2, 3, 4})) {
        all += std::to_string(reward.tid()) + "x" + std::to_string(reward.count()) + " ";
    }
    // 1010001 occurs in three rows, 50 + 70 + 1 = 121. Item 99, which has no row in item_proto, is
    // left out, and of the two entries "0:5" only one counts.
    EXPECT_EQ(all, "1010001x121 1010003x1 0x5 ");
    // Starts at 7 to show that the function keeps what is already there.
    std::int64_t gold = 0, exp = 0, roleExp = 7;
    LootHelper::CalculateIdleCurrency({1, 2}, gold, exp, roleExp);
    // Only the sum is compared: 50 + 70 of 1010001, one of 1010003 and the 7 from before. The
    // "0:5" in the first row adds nothing.
    EXPECT_EQ(gold + exp + roleExp, 120 + 1 + 7);
}

TEST_F(Levels, TheIdleBoxFillsInStages) {
    // Seconds and the expected stage. The pairs 9 and 10 as well as 599 and 600 lie on both sides
    // of a step. With -50 the start is in the future, which counts as an empty box.
    const std::pair<int, int> stages[] = {{9, 0}, {10, 1}, {599, 3}, {600, 4}, {3600, 5}, {-50, 0}};
    for (const auto& [seconds, state] : stages) {
        IdleManagerComponent::Instance().RefreshTime(now - seconds);
        std::int64_t passed = 0;
        EXPECT_EQ(IdleHelper::GetIdleRewardState(passed), state) << seconds;
    }
    for (const bool isFull : {false, true}) {
        // 3500 s are 100 short of the hour that fills the box of the boss levels.
        BossChallengeComponent::Instance().UpdateIdleTime(now - (isFull ? 3600 : 3500));
        EXPECT_EQ(BossChallengeHelper::IsIdleRewardFull(), isFull);
    }
}

namespace {

// The same client, except that reading team_proto throws, as if this table were missing. The other
// tables go through one reader that the lambda keeps.
struct WithoutTeams : GameRecords {
    WithoutTeams()
        : GameRecords([read = TestTables(tables)](const std::string& name) {
              if (name == "team_proto") throw std::runtime_error(name);
              return read(name);
          }) {}
};

}  // namespace

// The failing call is only the first half of the test. The fixture is taken down afterwards, and
// this has to work although the teams could not be read.
TEST_F(WithoutTeams, TheClientCanEnd) { EXPECT_ANY_THROW(TeamManagerComponent::Instance().GeTTeamData(1)); }
