/*
 * Checks when features unlock and where jump links lead. The first test replaces the tables with
 * three small rows and records the tips that are raised, so its rules can be read from this page.
 * The link tests start a whole client, since a jump has to open real windows. All of them read the
 * level and dates from the one PlayerComponent, which SetLevel and UpdateTime change.
 */
#include "Hotfix/Access/UIJumpHelper.h"

#include "Hotfix/Adventure/LevelDefine.h"
#include "Hotfix/Core/EventIdType.h"
#include "Hotfix/Core/Game.h"
#include "Hotfix/Net/TimeHelper.h"
#include "Hotfix/Player/PlayerComponent.h"
#include "Hotfix/Proto/player.pb.h"
#include "Hotfix/UI/UIComponent.h"
#include "Hotfix/Units/AttrKeyDefine.h"
#include "Tests/Support/Client.h"
#include "Tests/Support/ExpectedLog.h"
#include "Tests/Support/GameRecords.h"
#include "Tests/Support/TestTables.h"

using namespace Hotfix;

namespace {

// Sends the level as a player message with a single property, the same form in which UpdateData
// takes its data. PlayerComponent must exist before the call.
void SetLevel(int level) {
    player_info info;
    info.add_props()->set_k(AttrKeyDefine::PLAYER_LEVEL);
    info.mutable_props(0)->set_v(level);
    PlayerComponent::Instance().PlayerInfoData->UpdateData(info);
}

struct Jumps : GameRecords {
    // The rows give the level and the days each feature needs. The two texts are the reasons shown
    // for a level and for a date that isn't reached. The event is recorded so that these reasons
    // can be compared.
    Jumps()
        : GameRecords(TestTables({
              {"sys_proto",
               "Id  name  level  roleday  serverday\n1  inn  10  0  0\n2  wheel  5  0  3\n3  pass  5  2  "
               "0\n"},
              {"language_proto", "Id  c_chinese  c_english\n396  x  Level {0}\n613  x  Not yet\n"},
          })) {
        Record(EventIdType::ShowSystemTips);
    }
    static PlayerInfoData& Player() { return *PlayerComponent::Instance().PlayerInfoData; }
};

}  // namespace

TEST_F(Jumps, FeaturesUnlockByLevelAndDays) {
    const int now = static_cast<int>(TimeHelper::ServerNowSeconds()), day = 86400;
    SetLevel(5);
    // The first time is the opening of the server and the second the creation of the player.
    // Feature 2 needs 3 server days and has 2, and feature 3 needs 2 player days and has 1.
    Player().UpdateTime(now - 2 * day, now - day);
    EXPECT_FALSE(UISystemHelper::IsOpen(1, WhenLocked::SaysWhy));
    EXPECT_FALSE(UISystemHelper::IsOpen(2, WhenLocked::SaysWhy));
    // Asked without SaysWhy, so it adds no third tip to the record below.
    EXPECT_FALSE(UISystemHelper::IsOpen(3));
    EXPECT_EQ(Recorded(), "ShowSystemTips(Level 10) ShowSystemTips(Not yet) ");
    // One day more on both sides meets 3 and 2 exactly, so reaching the required day is enough.
    Player().UpdateTime(now - 3 * day, now - 2 * day);
    EXPECT_TRUE(UISystemHelper::IsOpen(2));
    EXPECT_TRUE(UISystemHelper::IsOpen(3));
    // Has to be in place before the query, which logs the table name for an unknown id.
    ExpectedLog log("sys_proto");
    EXPECT_FALSE(UISystemHelper::IsOpen(4)) << "it has no row";
    // The lower level is excluded and the upper one included. Going from 4 to 10 passes the levels
    // 5 and 10, while going from 5 to 10 passes only 10.
    EXPECT_EQ(UISystemHelper::GetNewOpenSysIdByPlayerLevel(4, 10), (std::vector{1, 2, 3}));
    EXPECT_EQ(UISystemHelper::GetNewOpenSysIdByPlayerLevel(5, 10), (std::vector{1}));
}

TEST(JumpLinks, ToLockedFeaturesAreRefusedWithAReason) {
    // Static, so that the handler can write to it without capturing anything. It is cleared
    // because it keeps its value if the test is repeated in one process.
    static std::vector<int> arrived;
    arrived.clear();
    Client client({.logic = [](Registry& registry) {
        // The handler stores the whole link, which shows both that it was called and what it
        // received.
        registry.Put(JumpTarget{.window = "UIPub", .go = [](const auto& jump) { arrived = jump; }});
    }});
    client.Start();
    Game::Player().AddComponent<PlayerComponent>(std::int64_t{1});
    SetLevel(7);
    const std::vector<int> toTheTavern{21, 3};
    EXPECT_EQ(UIJumpHelper::GetJumpName(toTheTavern), "Bounties");
    EXPECT_FALSE(UIJumpHelper::Jump(toTheTavern));
    EXPECT_EQ(UIComponent::Instance().Get("UISystemTips")->RootObject->GetInDescendants<Text>()->GetText(),
              "Opens at level 8");
    // A refused jump must not reach the handler at all.
    EXPECT_EQ(arrived, std::vector<int>());
    SetLevel(8);
    EXPECT_TRUE(UIJumpHelper::Jump(toTheTavern));
    EXPECT_EQ(arrived, toTheTavern);

    // A link without any numbers is refused instead of being read.
    EXPECT_FALSE(UIJumpHelper::Jump({}));
}

TEST(JumpLinks, OpenTheWindowOfALevelType) {
    Client client;
    client.LogIn();
    const std::pair<int, const char*> places[] = {
        {1001, "UILevelChoose"}, {2001, "UIBossChallenge"}, {3001, "UITowerMain"},
        {4001, "UILevelRes"},    {5001, "UILevelRes"},      {6001, "UILevelRes"},
        {7001, "UIPveMapMain"},  {8001, "UIPveMapMain"},    {1, "UIFriend"},
    };
    // Counts up with the rows, so the order of the places decides which level type each one tests,
    // from 1 to 9.
    int levelType = 0;
    for (const auto& [level, window] : places) {
        const std::vector<int> jump{JumpIdDefine::LEVEL, ++levelType, level};
        // This compares alphabetically. A name that consists of the bare prefix "Beat " isn't
        // greater than it and fails.
        EXPECT_GT(UIJumpHelper::GetJumpName(jump), "Beat ") << "every level has a name";
        EXPECT_TRUE(UIJumpHelper::Jump(jump));
        EXPECT_TRUE(client.Shows(window)) << levelType;
        // Several types share a window. Without closing it, a jump that opens nothing would pass
        // because of the jump before.
        UIComponent::Instance().HideAll();
    }
}
