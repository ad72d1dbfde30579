/*
 * Plays battles through a client and a practice world, and checks how they begin, how they end and
 * how the screen before them comes back. A battle starts either from a request of the client or
 * from a message that a test pushes from the server's side. Such a push needs a valid result, so a
 * Fighter first fights a battle in the exploration and keeps its message. A battle ends through
 * BattleEndHandle, ComeBack or a jump to another window, and several tests make one of these steps
 * fail or overlap with the loading of a scene.
 */
#include "Hotfix/Access/UIJumpHelper.h"
#include "Hotfix/Adventure/BattleResultComponent.h"
#include "Hotfix/Adventure/Events.h"
#include "Hotfix/Adventure/LevelDefine.h"
#include "Hotfix/Adventure/LevelManagerComponent.h"
#include "Hotfix/Adventure/MainLevelComponent.h"
#include "Hotfix/Adventure/TeamManagerComponent.h"
#include "Hotfix/Adventure/VorrimComponent.h"
#include "Hotfix/Login/LoginHelper.h"
#include "Hotfix/Net/MessageHandler.h"
#include "Hotfix/Proto/battle.pb.h"
#include "Hotfix/Res/AudioComponent.h"
#include "Hotfix/UI/UIComponent.h"
#include "Model/View/CameraComponent.h"
#include "Tests/Gallery/Samples.h"
#include "Tests/Support/Battles.h"
#include "Tests/Support/Client.h"
#include "Tests/Support/ExpectedLog.h"
#include "Tests/Support/PlainShow.h"
#include "Tests/Support/Watched.h"

using namespace Hotfix;

namespace {

// The latest battle result that the client has received. It outlives a single test, so whoever
// waits for a new one has to empty it first, or the wait ends at once on an old message.
std::shared_ptr<const update_battle_result_s2c> told;
struct HearsBattles : AMHandler<update_battle_result_s2c> {
    void Run(std::shared_ptr<const update_battle_result_s2c> message) override { told = std::move(message); }
};

// A player in the exploration scene, and the battle that he has just fought there.
struct Fighter {
    // Declared before the client, so it is constructed first and destroyed last.
    const Watched watched;
    Client client{{.logic = [](Registry& registry) { registry.Add<HearsBattles>(); }}};
    std::shared_ptr<const update_battle_result_s2c> battle;

    Fighter() {
        client.LogIn();
        client.Click("UIQuickBar/btnGrid/1");
        FightHere(client);
        // Taking the message out leaves `told` empty for the next wait.
        battle = std::exchange(told, nullptr);
    }
};

}  // namespace

TEST(Battle, StartsFromAnyWindowAndEndsWithRewards) {
    told = nullptr;  // may be left over from another test
    const PlainShow watched;
    Client client({.logic = [](Registry& registry) {
        AddSampleWindows(registry);
        registry.Add<HearsBattles>();
    }});
    client.LogIn();
    auto& manager = UIComponent::Instance();

    client.Click("UIQuickBar/btnGrid/4");
    EXPECT_TRUE(client.Sees("UIBag") && client.Sees("UITopInformation") && !client.Sees("UILobby"));
    manager.Show("UIItemInfo", 1010001);
    // The request is only started here. The lines up to the wait run while it is still on its way.
    LevelManagerComponent::Instance().SendBattleRequest(1001, LevelDefine::LEVEL_TYPE_MAIN).Forget();
    // Once a battle has been requested, a popup gets no window. UIReward becomes visible only at
    // the end of this test, when the battle is over and the waiting queue has been checked.
    EXPECT_EQ(manager.Show("UIReward"), nullptr);
    ASSERT_TRUE(client.Until([] { return told != nullptr; }));
    EXPECT_TRUE(MainLevelComponent::Instance().IsPassLevel(1001)) << "the reply comes before the battle";
    EXPECT_FALSE(BattleResultComponent::Instance().RewardList().empty());
    EXPECT_FALSE(client.Sees("UIReward"));

    // Replays need this.
    const battle_result battle = std::exchange(told, nullptr)->result();
    // The pointers lead into `battle`, which is a copy, because the message itself may be freed as
    // soon as `told` lets go of it.
    std::map<std::string, const battle_unit_info*> units;
    for (const auto& unit : battle.units()) {
        // emplace refuses a key that is already there, so this also checks that no two units share
        // a sid.
        EXPECT_TRUE(units.emplace(unit.sid(), &unit).second);
        EXPECT_GT(unit.unit_max_hp(), 0);
    }
    EXPECT_NE(battle.rd_seed(), 0);
    EXPECT_EQ(battle.units_size(), 7);
    for (const skill_command& command : battle.skill_commands()) {
        // at() throws if the caster is not among the units, which fails the test as well.
        const auto& skills = units.at(command.caster_sid())->skills();
        // Skill 0 is allowed without being in the caster's list. Any other must be there exactly
        // once.
        EXPECT_TRUE(command.skill_id() == 0 || std::ranges::count(skills, command.skill_id()) == 1);
        for (const auto& target : command.targets()) EXPECT_TRUE(units.contains(target.sid()));
    }

    // Boss battles have a team of their own.
    const auto members = TeamManagerComponent::Instance().GeTTeamData(TeamDefine::TEAM_MAIN).GetAllMembers();
    const int bosses = LevelDefine::LEVEL_TYPE_BOSS_CHALLENGE;
    TeamHelper::SendSetTeamRequest(TeamHelper::GetTeamIdByLevelType(bosses), members).Forget();
    // Nobody awaits the request for the team, so it gets a few frames to be answered before the
    // battle depends on it.
    client.Step(3);
    LevelManagerComponent::Instance().SendBattleRequest(2001, bosses).Forget();
    ASSERT_TRUE(client.Until([] { return told != nullptr; }));
    // The index counts from 0, so this is the sixth unit, with hit points for four parts.
    EXPECT_EQ(std::exchange(told, nullptr)->result().units(5).boss_part_hps_size(), 4);

    ASSERT_TRUE(BattleManagerComponent::IsInBattle());
    LevelManagerComponent::Instance().BattleEndHandle(LevelDefine::LEVEL_TYPE_MAIN);
    // Raised by hand, so that the waiting popup can be expected right away, without another frame.
    Game::EventSystem().Run(EventIdType::CHECK_UI_WAITING_QUEUE);
    EXPECT_FALSE(BattleManagerComponent::IsInBattle());
    EXPECT_TRUE(client.Sees("UIReward"));
}

// An exception in the handler of a reply must block neither further battles nor popups.
TEST(Battle, AFailingReplyHandlerBlocksNothing) {
    struct Fails : AEvent<> {
        void Run() override { throw std::runtime_error("on purpose"); }
    };
    const PlainShow watched;
    Client client;
    client.LogIn();
    // Applying the reply of a won main battle raises this event, so the exception comes in the
    // middle of that work. It is registered after the login, which therefore runs undisturbed.
    Game::EventSystem().RegisterEvent(std::string(EventIdType::IDLE_REFRESH.id), std::make_shared<Fails>());
    // The second round shows that the first has left nothing behind that would refuse a new
    // battle.
    for (int battle = 0; battle < 2; ++battle) {
        const ExpectedLog failure{"Failed to apply the reply to a battle request"};
        LevelManagerComponent::Instance().SendBattleRequest(1001, LevelDefine::LEVEL_TYPE_MAIN).Forget();
        ASSERT_TRUE(client.Until([] { return BattleManagerComponent::IsInBattle(); }));
        // Two components keep a flag of their own for a running battle. Both have to be set and
        // cleared, even though the reply could not be applied completely.
        EXPECT_TRUE(BattleResultComponent::Instance().IsInBattle);
        LevelManagerComponent::Instance().BattleEndHandle(LevelDefine::LEVEL_TYPE_MAIN);
        EXPECT_FALSE(BattleResultComponent::Instance().IsInBattle);
    }
}

TEST(Battle, AFailingReturnHoldsNoPopupsBack) {
    const PlainShow watched;
    Client client;
    client.LogIn();
    LevelManagerComponent::Instance().SendBattleRequest(1001, LevelDefine::LEVEL_TYPE_MAIN).Forget();
    ASSERT_TRUE(client.Until([] { return BattleManagerComponent::IsInBattle(); }));
    // Asked for during the battle, so the popup has to wait until the return is over, whether that
    // succeeds or not.
    UIComponent::Instance().Show("UIReward", std::vector<reward_info>());
    const ExpectedLog failure{"Failed to return to the screen before the battle"};
    const auto fails = []() -> Engine::Task<> {
        throw std::runtime_error("on purpose");
        // This line is not reached, but it makes the lambda a coroutine. Without it the exception
        // would leave the call itself instead of being kept in the task.
        co_return;
    };
    LevelManagerComponent::Instance().BattleEndHandle(LevelDefine::LEVEL_TYPE_MAIN, fails);
    EXPECT_TRUE(Gets(client));
}

TEST(Battle, StopsTheMusicOfTheExploration) {
    Fighter fighter;
    Client& client = fighter.client;
    const auto plays = [] { return AudioComponent::Instance().IsPlaying(SoundDefine::BG_MUSIC_MAIN); };
    ASSERT_TRUE(client.Until(plays));
    // A pushed result starts the battle without any request from the client.
    client.world.Game().Push(*fighter.battle);
    ASSERT_TRUE(client.Until([] { return BattleManagerComponent::IsInBattle(); }));
    EXPECT_FALSE(plays());
    ComeBack(client);
    EXPECT_TRUE(client.Until(plays));
}

TEST(Battle, IsLeftByFollowingALink) {
    Fighter fighter;
    Client& client = fighter.client;
    client.Click("UILevelChoose/btnEnter");
    client.Click("UIRoleTeam/saveBtn");
    ASSERT_TRUE(client.Until([] { return BattleManagerComponent::IsInBattle(); }));
    const std::vector<int> toTheBag{20};
    UIJumpHelper::Jump(toTheBag);
    // Nothing here calls BattleEndHandle: the jump alone has to end the battle.
    EXPECT_TRUE(client.Shows("UIBag"));
    EXPECT_FALSE(BattleManagerComponent::IsInBattle());
}

TEST(Battle, CanStartJustBeforeAnotherSceneLoads) {
    Fighter fighter;
    Client& client = fighter.client;
    MainLevelComponent::Instance().GotoLevel(1002, LevelDefine::LEVEL_TYPE_MAIN);
    // No frame passes between the two calls, so the battle arrives when the change to level 1002
    // has been asked for but has not had time to finish.
    client.world.Game().Push(*fighter.battle);
    ComeBack(client);
}

TEST(Battle, ChecksInterruptTheExplorationAndReturnToIt) {
    Fighter fighter;
    Client& client = fighter.client;
    // The check borrows the units of the battle just fought, so that they are ones the client can
    // show.
    battle_check_s2c check;
    check.set_level_id(1001);
    check.set_level_type(LevelDefine::LEVEL_TYPE_MAIN);
    check.set_battle_type(2);
    *check.mutable_units() = fighter.battle->result().units();
    client.world.Game().Push(check);
    ASSERT_TRUE(client.Until([] { return BattleManagerComponent::IsInBattle(); }));
    // This battle has no turns and no result to show.
    ASSERT_TRUE(client.Until([] { return !BattleManagerComponent::IsInBattle(); }));
    ASSERT_TRUE(client.Shows("UILevelChoose"));
    // Coming back also has to give the camera something to follow again.
    EXPECT_TRUE(Model::CameraComponent::Instance().FollowTarget());
}

TEST(Battle, CanStartWhileTheFirstSceneLoads) {
    // The temporary Fighter and its client are gone at the end of this statement. The message
    // survives because `before` shares its ownership.
    const auto before = Fighter().battle;
    const Watched watched;
    // The delays let the battle arrive at different moments of the loading.
    for (const int frames : {0, 5, 20}) {
        SCOPED_TRACE(frames);
        Client client({.logsIn = true});
        LoginHelper::StartsInLobby = false;
        // This waits only until the component exists. Its scene may still be loading, which is the
        // case to be tested.
        ASSERT_TRUE(client.Until([] { return VorrimComponent::InstanceOrNone() != nullptr; }));
        client.Step(frames);
        client.world.Game().Push(*before);
        ComeBack(client);
    }
}
