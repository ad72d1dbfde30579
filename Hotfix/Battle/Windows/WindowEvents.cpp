/*
 * Carries changes in a running battle over to its windows. Attribute watchers receive a unit's id
 * and look the creature up first, while event handlers are given the creature or the data
 * directly. Both reach a window through With and the helpers built on it, so an update for a
 * window that isn't open is simply dropped. The handlers hold no state of their own. When the
 * result is due, the last handler hides the battle's windows and opens one for the outcome.
 * RegisterBattleWindows binds all of this to attributes and event ids, and must run before any of
 * it can react.
 */
#include "Hotfix/Battle/Windows/WindowEvents.h"

#include "Hotfix/Adventure/BattleResultComponent.h"
#include "Hotfix/Adventure/LevelManagerComponent.h"
#include "Hotfix/Battle/Battle.h"
#include "Hotfix/Battle/BattleManagerComponent.h"
#include "Hotfix/Battle/Events.h"
#include "Hotfix/Battle/Windows/UIBattleDataComponent.h"
#include "Hotfix/Battle/Windows/UIBattleFailComponent.h"
#include "Hotfix/Battle/Windows/UIBattleHUDComponent.h"
#include "Hotfix/Battle/Windows/UIBattleStartComponent.h"
#include "Hotfix/Battle/Windows/UIBattleVictoryComponent.h"
#include "Hotfix/Battle/Windows/UIBuffTipsComponent.h"
#include "Hotfix/Battle/Windows/UIDamageComponent.h"
#include "Hotfix/Battle/Windows/UIHpComponent.h"
#include "Hotfix/UI/UIComponent.h"
#include "Hotfix/Units/NumericWatcherComponent.h"

namespace Hotfix {
namespace {

// Calls `call` with the window if it is open.
template <class T, class F>
void With(std::string_view window, const F& call) {
    // The call runs before With returns and isn't stored, which is why the lambdas below may
    // capture locals by reference.
    if (auto* open = UIComponent::Instance().Get<T>(window)) call(*open);
}
template <class F>
void WithHud(const F& call) {
    // Keeps the window's name and its component type together, so handlers can't combine the wrong
    // two.
    With<UIBattleHUDComponent>("UIBattleHUD", call);
}
// Calls `call` with the panel of this boss if the HUD shows it.
template <class F>
void WithPanelOf(const Creature& boss, const F& call) {
    // Two conditions must hold, an open HUD and a panel for this creature; otherwise nothing
    // happens. Handlers can therefore pass a unit without knowing whether it has a panel.
    WithHud([&](auto& hud) {
        if (auto* panel = hud.PanelOf(boss)) call(*panel);
    });
}
template <class F>
void WithBars(const F& call) {
    With<UIHpComponent>("UIHp", call);
}
const Creature* Find(const std::string& sid) {
    // Must come first, so that the battle is asked for only while there is one. Callers have to
    // check for null before they use the unit.
    if (!BattleManagerComponent::IsInBattle()) return nullptr;
    return BattleManagerComponent::Instance().Battle().Logic.GetCreature(sid);
}

// Ignores the number that comes with the change, because the HUD and the bar are handed the unit
// itself. The HUD and the bars are updated independently: either may be closed, and a unit may
// have no bar.
struct HpChange : INumericWatcher {
    void Run(std::string sid, std::int64_t) override {
        const Creature* const unit = Find(sid);
        if (!unit) return;
        WithHud([&](auto& hud) { hud.UpdateRoleHp(*unit); });
        WithBars([&](auto& bars) {
            if (auto* bar = bars.BarOf(*unit)) bar->UpdateHp(*unit);
        });
    }
};
struct AngerChange : INumericWatcher {
    void Run(std::string sid, std::int64_t) override {
        const Creature* const unit = Find(sid);
        if (!unit) return;
        WithHud([&](auto& hud) { hud.UpdateAnger(*unit); });
        WithBars([&](auto& bars) {
            if (auto* bar = bars.BarOf(*unit)) bar->UpdateAnger(*unit);
        });
    }
};
// Unlike the other two watchers, this one needs the previous value, to work out how much was lost.
struct BreakChange : INumericWatcher {
    void Run(std::string sid, std::int64_t old) override {
        const Creature* const unit = Find(sid);
        if (!unit) return;
        WithPanelOf(*unit, [&](auto& panel) {
            // Comes before the early return below, so the panel also follows a gauge that rises.
            panel.UpdateBossBreak();
            // The unit already holds the new value. A gauge that falls from 500 to 380 gives 380 -
            // 500 = -120, which is shown with its sign; one that rises from 380 to 500 gives 120
            // and shows no number.
            const std::int64_t change = unit->Data.GetByKey(AttrKeyDefine::BREAK) - old;
            if (change >= 0) return;
            // The panel supplies the position, so a unit without a panel gets no number either.
            With<UIDamageComponent>(
                "UIDamage", [&](auto& numbers) { numbers.ShowBreakValue(change, panel.GetBreakValuePos()); });
        });
    }
};
struct ShowDmg_Event : AEvent<const UIDmgStruct*> {
    void Run(const UIDmgStruct* dmg) override {
        With<UIDamageComponent>("UIDamage", [&](auto& numbers) { numbers.ShowDamage(*dmg); });
        // Part numbers count from 1 here: with 0 or less, the hit leaves the part bars alone.
        if (dmg->part > 0) WithBars([&](auto& bars) { bars.UpdateBossPartHp(*dmg->Target, dmg->part); });
    }
};
// Both pointers must be valid. The HUD and the bar get the whole unit, whereas the damage window
// gets just the buff that changed.
struct BuffChanged : AEvent<Creature*, const BattleBuff*> {
    void Run(Creature* unit, const BattleBuff* buff) override {
        WithHud([&](auto& hud) { hud.UpdateBuff(*unit); });
        WithBars([&](auto& bars) {
            if (auto* bar = bars.BarOf(*unit)) bar->UpdateBuff(*unit);
        });
        With<UIDamageComponent>("UIDamage", [&](auto& numbers) { numbers.ShowStates(*buff); });
    }
};
struct Dead : AEvent<Creature*> {
    void Run(Creature* unit) override {
        WithHud([&](auto& hud) { hud.OnCreatureDead(*unit); });
        // Goes to the component that holds the bars, not to a single bar through BarOf as in the
        // handlers above.
        WithBars([&](auto& bars) { bars.OnCreatureDead(*unit); });
    }
};
struct PartsDead : AEvent<Creature*, std::vector<int>> {
    void Run(Creature* boss, std::vector<int> parts) override {
        // Passes the whole list in one call, so several parts lost together make one update of the
        // panel.
        WithPanelOf(*boss, [&](auto& panel) { panel.UpdatePart(parts); });
    }
};
// Counterpart of Recovered: one puts the boss's panel into the broken state, the other ends it.
struct Broken : AEvent<Creature*> {
    void Run(Creature* boss) override {
        WithPanelOf(*boss, [](auto& panel) { panel.EnterBossBrokenState(); });
    }
};
struct Recovered : AEvent<Creature*> {
    void Run(Creature* boss) override {
        WithPanelOf(*boss, [](auto& panel) { panel.FinishBossBroken(); });
    }
};
struct BigRound : AEvent<int> {
    void Run(int number) override {
        WithHud([&](auto& hud) { hud.UpdateRound(number); });
    }
};
struct RoleRound : AEvent<Creature*, int> {
    void Run(Creature* unit, int) override {
        WithHud([&](auto& hud) { hud.ShowTurnOf(*unit); });
    }
};
// The number isn't needed, since the HUD works from the unit alone. SkillFinished takes the same
// arguments.
struct SkillUsed : AEvent<int, Creature*> {
    void Run(int, Creature* unit) override {
        WithHud([&](auto& hud) { hud.UseSkill(*unit); });
    }
};
struct SkillFinished : AEvent<int, Creature*> {
    void Run(int, Creature* unit) override {
        WithHud([&](auto& hud) { hud.UseSkillFinsh(*unit); });
    }
};

// Returns null for any result but a win or a defeat, and the caller relies on that to end the
// battle without a window. Only the victory window is given rewards.
UI* ShowResult(const BattleResultComponent& result) {
    auto& windows = UIComponent::Instance();
    switch (result.ResultType()) {
        case BattleResultDefine::WIN_RESULT:
            return windows.Show("UIBattleVictory", result.RewardList(), result.LevelId(), result.LevelType());
        case BattleResultDefine::FAIL_RESULT:
            return windows.Show("UIBattleFail", result.LevelId(), result.LevelType());
        default:
            return nullptr;
    }
}

struct BattleResultShowEvent : AEvent<> {
    void Run() override {
        // Runs before the outcome is looked at, so these windows are hidden even if no result
        // window follows.
        for (const char* name : {"UIBattleHUD", "UIHp", "UIDamage"}) UIComponent::Instance().Hide(name);
        const auto& result = BattleResultComponent::Instance();
        // Without a window, the player couldn't leave the battlefield.
        if (!ShowResult(result)) LevelManagerComponent::Instance().BattleEndHandle(result.LevelType());
    }
};

}  // namespace

void RegisterBattleWindows(Registry& registry) {
    // The three watchers are registered by attribute, the handlers after them by event id.
    registry.Add<HpChange>(NumericType::ROLE, AttrKeyDefine::HP);
    registry.Add<AngerChange>(NumericType::ROLE, AttrKeyDefine::ANGER);
    registry.Add<BreakChange>(NumericType::ROLE, AttrKeyDefine::BREAK);
    registry.Add<ShowDmg_Event>(EventIdType::SHOW_DMG);
    registry.Add<BuffChanged>(EventIdType::BATTLE_BUFF_CHANGED);
    registry.Add<Dead>(EventIdType::BATTLE_CREATURE_DEAD);
    registry.Add<PartsDead>(EventIdType::BOSS_PART_DEAD);
    registry.Add<Broken>(EventIdType::BOSS_BREAK);
    registry.Add<Recovered>(EventIdType::BOSS_BREAK_FIN);
    registry.Add<BigRound>(EventIdType::START_NEW_BIG_ROUND);
    registry.Add<RoleRound>(EventIdType::START_NEW_ROLE_ROUND);
    registry.Add<SkillUsed>(EventIdType::USE_SKILL);
    registry.Add<SkillFinished>(EventIdType::USE_SKILL_FINSH);
    registry.Add<BattleResultShowEvent>(EventIdType::BATTLE_RESULT_SHOW);

    // Options that are left out keep their defaults. Those that are named must stand in the order
    // in which the struct declares them, or the code won't compile.
    AddWindow<UIBattleHUDComponent>(registry, {.blackBg = false});
    AddWindow<UIHpComponent>(registry, {.blackBg = false});
    AddWindow<UIDamageComponent>(registry, {.blackBg = false});
    AddWindow<UIBattleStartComponent>(registry, {.blackBg = false});
    AddWindow<UIBuffTipsComponent>(registry, {.opens = Opens::WithBounce, .closesOnBlackClick = true});
    AddWindow<UIBattleVictoryComponent>(registry, {.opens = Opens::WithAnimator});
    AddWindow<UIBattleFailComponent>(registry);
    AddWindow<UIBattleDataComponent>(registry, {.closesOnBlackClick = true, .asyncSteps = 1});
}

}  // namespace Hotfix
