/*
 * Plays battles through a logged-in test client and compares what it shows with the result the
 * server sent. A request goes out through the level manager, the battle component takes over, and
 * two event handlers added to the registry report back: one counts result windows, the other can
 * end the battle from inside a damage event. Both talk to the test through variables of this file,
 * which have to be set before the wait that depends on them.
 */
#include "Hotfix/Adventure/Events.h"
#include "Hotfix/Adventure/LevelDefine.h"
#include "Hotfix/Adventure/LevelManagerComponent.h"
#include "Hotfix/Battle/Battle.h"
#include "Hotfix/Battle/Creature.h"
#include "Hotfix/Battle/Events.h"
#include "Hotfix/Core/Game.h"
#include "Hotfix/Player/PlayerPrefsHelper.h"
#include "Hotfix/Proto/battle.pb.h"
#include "Tests/Support/Client.h"
#include "Tests/Support/PlainShow.h"

using namespace Hotfix;

namespace {

int shown = 0;
struct CountsResults : AEvent<> {
    void Run() override { ++shown; }
};

// Has to stay false during the replays, because the handler below is registered for the whole test
// and would otherwise end them at their first damage.
bool leavesAtFirstBlood = false;
struct LeavesInTheMiddle : AEvent<const UIDmgStruct*> {
    void Run(const UIDmgStruct*) override {
        if (leavesAtFirstBlood)
            Game::EventSystem().Run(EventIdType::BATTLE_END,
                                    BattleManagerComponent::Instance().Config().id());
    }
};

}  // namespace

TEST(ClientBattle, ReplaysTheServersResultAtEverySpeed) {
    const PlainShow watched;
    Client client({.logic = [](Registry& registry) {
        registry.Add<CountsResults>(EventIdType::BATTLE_RESULT_SHOW);
        registry.Add<LeavesInTheMiddle>(EventIdType::SHOW_DMG);
    }});
    client.LogIn();
    auto& levels = LevelManagerComponent::Instance();
    for (const float speed : {1.0f, 2.0f, 1.5f}) {
        // Stored before the request, since the battle takes its speed from the preferences.
        PlayerPrefsHelper::SetFloat(PlayerPrefsDefine::BATTLE_TIME_SCALE, speed);
        // A count left over from the previous round would end the second wait below at once.
        shown = 0;
        levels.SendBattleRequest(1001, LevelDefine::LEVEL_TYPE_MAIN).Forget();
        ASSERT_TRUE(client.Until([] { return BattleManagerComponent::IsInBattle(); }));
        ASSERT_TRUE(client.Until([] { return shown > 0; }));
        const auto& battle = BattleManagerComponent::Instance();
        for (const battle_unit_info& unit : battle.Config().units()) {
            EXPECT_EQ(battle.Battle().Logic.GetCreature(unit.sid())->Data.GetByKey(AttrKeyDefine::HP),
                      unit.unit_hp())
                << unit.sid() << " at speed " << speed;
        }
        EXPECT_EQ(battle.BattleTimeScale(), speed);
        EXPECT_EQ(client.app.clock.timeScale, 1) << "the result window runs at normal speed";
        levels.BattleEndHandle(LevelDefine::LEVEL_TYPE_MAIN);
        EXPECT_FALSE(BattleManagerComponent::IsInBattle());
        EXPECT_EQ(client.app.clock.timeScale, 1.0f);
    }

    // The server decides who has won, even if both sides are alive.
    levels.SendBattleRequest(1001, LevelDefine::LEVEL_TYPE_MAIN).Forget();
    ASSERT_TRUE(client.Until([] { return BattleManagerComponent::IsInBattle(); }));
    const auto undecided = std::make_shared<battle_result>(BattleManagerComponent::Instance().Config());
    for (const auto& [winner, story] : {std::pair{0, 6}, {1, 7}}) {
        // Without commands nobody is struck, so both sides stay alive and only win_faction can
        // tell who has won: 0 leads to story 6, and 1 to story 7.
        undecided->clear_skill_commands();
        undecided->set_win_faction(winner);
        shown = 0;
        // The battle gets a copy of its own, because the next round changes `undecided` while the
        // pointer may still be held.
        Game::EventSystem().Run(EventIdType::BATTLE_START, std::shared_ptr<const battle_result>(
                                                               std::make_shared<battle_result>(*undecided)));
        ASSERT_TRUE(client.Until([] { return shown > 0; }));
        Game::EventSystem().Run(EventIdType::BATTLE_END, undecided->id());
        EXPECT_FALSE(BattleManagerComponent::IsInBattle());
        EXPECT_EQ(PlainShow::LastStory, story);
    }

    // A window may leave the battle while a hit is being applied.
    leavesAtFirstBlood = true;
    levels.SendBattleRequest(1001, LevelDefine::LEVEL_TYPE_MAIN).Forget();
    ASSERT_TRUE(client.Until([] { return BattleManagerComponent::IsInBattle(); }));
    // An EXPECT continues after a failure, so the flag below is reset in that case too.
    EXPECT_TRUE(client.Until([] { return !BattleManagerComponent::IsInBattle(); }));
    leavesAtFirstBlood = false;
}
