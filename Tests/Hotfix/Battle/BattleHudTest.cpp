/*
 * Plays battles in a simulated client and compares what the battle windows show with the state of
 * the battle logic, in the frames of a whole battle or after a direct change of a creature's
 * numbers. The fixture logs in and starts a boss fight; tests that need other units restart the
 * battle with an edited message or fight a team. A black room creates the HUD again, so windows
 * are looked up anew in the frames instead of being kept.
 */
#include <gtest/gtest.h>

#include "Hotfix/Battle/Battle.h"
#include "Hotfix/Battle/Creature.h"
#include "Hotfix/Battle/CreatureBuffComponent.h"
#include "Hotfix/Battle/Events.h"
#include "Hotfix/Battle/MonsterHelper.h"
#include "Hotfix/Battle/Windows/UIHpComponent.h"
#include "Hotfix/Core/Game.h"
#include "Hotfix/Player/PlayerPrefsHelper.h"
#include "Hotfix/Proto/battle.pb.h"
#include "Hotfix/UI/UIComponent.h"
#include "Hotfix/Units/AttrKeyDefine.h"
#include "Model/View/CameraComponent.h"
#include "Tests/Support/Client.h"
#include "Tests/Support/Watched.h"

using namespace Hotfix;

namespace {

// Begins during the entrance of a boss.
struct BattleHud : testing::Test {
    void SetUp() override {
        client.LogIn();
        ASSERT_TRUE(FightsBoss(client, MainTeam()));
        ASSERT_TRUE(client.Shows("UIBattleHUD"));
    }
    static Creature& Boss() {
        const auto& teams = BattleManagerComponent::Instance().Battle().Logic.Teams();
        return **std::ranges::find_if(teams, &Creature::IsBoss);
    }

    // Declared before the client, so it is constructed first and destroyed last and spans the
    // client's whole life.
    const Watched watched;
    Client client;
};

}  // namespace

// Includes the moment when the HUD has been created again after a black room.
TEST_F(BattleHud, TheFirstUnitInTheOrderOfTurnsActsNext) {
    const std::string bar = "UIBattleHUD/UIBattleHudCtBar/";
    const std::string card = bar + "positionRoot/0/UIBattleHudCtHeadCard";
    const Creature* acting = nullptr;
    std::string next;
    int foretold = 0, waiting = 0;
    ASSERT_TRUE(PlayedToTheEnd(client, [&](int frame) {
        const SkillCommand* const turn = BattleManagerComponent::Instance().Battle().Logic.Current();
        // Before the first turn there is no command and nobody has acted; once acting is set,
        // pauses between turns no longer count here.
        if (!turn && !acting && client.Sees(card)) {
            EXPECT_FALSE(client.Sees(bar + "stage")) << "an empty frame before the first turn";
            ++waiting;
        }
        if (!turn || !client.Sees(card)) return;
        // Only a change of the caster counts as a new turn: a unit that acts twice in a row isn't
        // compared again. The prediction in next comes from an earlier frame, because it is
        // renewed after this check.
        if (std::exchange(acting, turn->Caster) != turn->Caster) {
            auto& hud = *UIComponent::Instance().Get("UIBattleHUD");
            const std::string head = CreatureHelper::GetHead(*turn->Caster, hud)->Name();
            if (!next.empty()) EXPECT_EQ(head, next) << frame;
            foretold += !next.empty();
        }
        // A card away from its place may still be moving, so it makes no prediction, and a change
        // of turn right after it goes uncompared.
        const bool isOnItsWay = client.Part(card).transform.LocalPosition().x != 0;
        next = isOnItsWay ? "" : client.Part(card + "/iconImg").Get<Engine::Image>()->GetSprite()->Name();
    }));
    // The checks above run only under conditions, so these counters prove that they ran at all.
    EXPECT_GT(foretold, 10);
    EXPECT_GT(waiting, 0);
}

// A black room creates the HUD again, when the order of turns has changed already.
TEST_F(BattleHud, IsUpToDateAfterABlackRoom) {
    PlayerPrefsHelper::SetFloat(PlayerPrefsDefine::BATTLE_TIME_SCALE, 2);
    ASSERT_TRUE(FightsTeam(client));
    std::set<std::string> leaders;
    float farthest = 0;
    int greatBlows = 0;
    bool wasDark = false;
    ASSERT_TRUE(PlayedToTheEnd(client, [&](int) {
        const SkillCommand* const turn = BattleManagerComponent::Instance().Battle().Logic.Current();
        const auto* const bars = UIComponent::Instance().Get<UIHpComponent>("UIHp");
        // Must be noted before the early return, which leaves out the dark frames themselves.
        wasDark |= IsInBlackRoom();
        if (!turn || !bars || IsInBlackRoom()) return;
        leaders.insert(client.Part("UIBattleHUD/UiBattleEnemyTeamInfo/HeadIconImg")
                           .Get<Engine::Image>()
                           ->GetSprite()
                           ->Name());
        const Engine::Transform& bar = bars->BarOf(*turn->Caster)->mUI().RootObject->transform;
        const Engine::Vector3 head = PictureStage::BodyOf(*turn->Caster)->AboveHead().transform.Position();
        const Engine::Vector3 over = bars->mUI().RootObject->transform.ToLocal(
            Model::CameraComponent::Instance().WorldToUIWorld(*bars->mUI().OwnerCanvas, head, 0, 0));
        farthest = std::max(farthest, std::abs(bar.LocalPosition().x - over.x));
        // True once per black room: the first bright frame with a turn and health bars resets the
        // flag.
        if (!std::exchange(wasDark, false)) return;
        ++greatBlows;
        for (const Creature* const unit : BattleManagerComponent::Instance().Battle().Logic.Teams()) {
            if (unit->Faction() != BattleDefine::FACTION_1) continue;  // only units that it hits
            const UI& shown = bars->BarOf(*unit)->mUI();
            // The animated bar has to match the real one at once, with no lag left from before the
            // black room.
            EXPECT_EQ(shown.Require<Engine::Slider>("HpAnimatorBar").Value(),
                      shown.Require<Engine::Slider>("HpBar").Value());
        }
    }));
    EXPECT_GT(greatBlows, 0);
    EXPECT_EQ(leaders.size(), 1);
    EXPECT_LT(farthest, 20);  // while the camera shakes
}

// A renewed buff is added last.
TEST_F(BattleHud, IconsOfBuffsKeepTheirPlaces) {
    for (const int id : {1101, 1002, 1101, 1002}) Boss().Buffs->AddBuff(id, nullptr);
    std::vector<std::string> icons;
    for (const auto* const icon : client.Part("UIBattleHUD/bossInfo/Buffs").GetAll<Engine::Image>())
        if (icon->Owner().IsActiveInHierarchy()) icons.push_back(icon->GetSprite()->Name());
    EXPECT_EQ(icons, (std::vector<std::string>{"skill_shield", "mark"}));
}

TEST_F(BattleHud, HealingABossShowsNoDamage) {
    CreatureNumbers& boss = Boss().Data;
    const std::int64_t whole = boss.GetByKey(AttrKeyDefine::MAX_HP);
    // Positive while the shadow lags behind lost health, zero once it has caught up, negative when
    // healing has lifted the real bar above it.
    const auto trail = [&] {
        const auto value = [&](const char* bar) {
            return client.Part(std::string("UIBattleHUD/bossInfo/") + bar).Get<Engine::Slider>()->Value();
        };
        return value("shadowHpBar") - value("hpBar");
    };
    // Multiplied before the division, as 38 / 40 alone would be 0 in integers. Health falls to
    // 95%, the shadow follows during the steps, and then 39 / 40 lifts the bar to 97.5% over a
    // shadow at 95%.
    boss.Update(AttrKeyDefine::HP, whole * 38 / 40);
    EXPECT_GT(trail(), 0);
    client.Step(22);  // before the end of the entrance, nobody attacks
    EXPECT_EQ(trail(), 0);
    boss.Update(AttrKeyDefine::HP, whole * 39 / 40);
    EXPECT_LT(trail(), 0);
}

// Servers choose the type of a battle from the level's row, whoever its enemies are.
TEST_F(BattleHud, ShowsTheHealthOfAnyEnemy) {
    // Restarts the battle with the given type, halves the health of the first unit of faction 2
    // and tells whether the bar fell below full. It is also false if the bar doesn't appear. The
    // teams are read after the restart, so that the unit belongs to the battle on the screen.
    const auto loses = [&](int battleType, const std::string& bar) {
        RestartBattle([&](battle_result& battle) { battle.set_battle_type(battleType); });
        if (!client.Until([&] { return client.Sees("UIBattleHUD/" + bar); })) return false;
        const auto& teams = BattleManagerComponent::Instance().Battle().Logic.Teams();
        CreatureNumbers& enemy =
            (*std::ranges::find(teams, BattleDefine::FACTION_2, &Creature::Faction))->Data;
        enemy.Update(AttrKeyDefine::HP, enemy.GetByKey(AttrKeyDefine::HP) / 2);
        return client.Part("UIBattleHUD/" + bar).Get<Engine::Slider>()->Value() < 1;
    };
    EXPECT_TRUE(loses(2, "bossInfo/hpBar"));
    ASSERT_TRUE(FightsTeam(client));
    // The message says boss here, but the enemies are a team, so the team's bar has to follow.
    EXPECT_TRUE(loses(BattleDefine::BATTLE_TYPE_BOSS, "UiBattleEnemyTeamInfo/HpBar"));
}

TEST_F(BattleHud, ShowsOnlyTheStateOfItsBoss) {
    RestartBattle([](battle_result& battle) {
        battle_unit_info second = *std::ranges::find(battle.units(), 1, &battle_unit_info::type);
        second.set_sid("second");
        *battle.add_units() = second;
    });
    ASSERT_TRUE(client.Until([&] { return client.Sees("UIBattleHUD/bossInfo/hpBar"); }));
    const BattleLogicComponent& logic = BattleManagerComponent::Instance().Battle().Logic;
    const auto seesBreakOf = [&](const std::string& sid) {
        Game::EventSystem().Run(EventIdType::BOSS_BREAK, logic.GetCreature(sid));
        return client.Sees("UIBattleHUD/bossInfo/brokenTextObject");
    };
    // Has to come first: the text shown for m1 might still be visible and hide a wrong reaction to
    // the other boss.
    EXPECT_FALSE(seesBreakOf("second"));
    EXPECT_TRUE(seesBreakOf("m1"));
}

TEST_F(BattleHud, ABossMayHaveOnlyTheSecondLimbOfAPair) {
    // Turns the first back part into the second, so the HUD meets a pair without its first half.
    // The sliders under partRoot must still read full.
    RestartBattle([](battle_result& battle) {
        for (battle_unit_info& unit : *battle.mutable_units()) {
            for (boss_part_hp& part : *unit.mutable_boss_part_hps())
                if (part.part() == BattleDefine::PART_BACK1) part.set_part(BattleDefine::PART_BACK2);
        }
    });
    ASSERT_TRUE(client.Until([&] { return client.Sees("UIBattleHUD/bossInfo/partRoot"); }));
    for (const auto* const health : client.Part("UIBattleHUD/bossInfo/partRoot").GetAll<Engine::Slider>())
        EXPECT_EQ(health->Value(), 1);
}

TEST_F(BattleHud, BuffTipsCloseWithTheHud) {
    UIComponent::Instance().Show("UIBuffTips", 1);
    ASSERT_TRUE(client.Shows("UIBuffTips"));
    ASSERT_TRUE(client.Until(IsInBlackRoom));
    EXPECT_FALSE(client.Sees("UIBuffTips"));
}
