#pragma once

#include "Engine/Animation/Tween.h"
#include "Engine/Ui/Slider.h"
#include "Hotfix/Battle/Creature.h"
#include "Hotfix/Battle/Windows/UIBossHpComponent.h"
#include "Hotfix/Widgets/UIItemCreaterComponent.h"

namespace Hotfix {

// The health, the anger and the states of a unit, over its head.
class UIRoleHpComponent : public AUIBaseComponent {
public:
    void Show(const Creature& unit);  // as it is now
    void UpdateHp(const Creature& unit);
    void UpdateAnger(const Creature& unit);
    void UpdateBuff(const Creature& unit);

private:
    void OnCompleteMaxAnger();

    Part<Engine::Slider> hpBar = Require("HpBar"), angerBar = Require("AngerBar"),
                         HpAnimatorBar = Require("HpAnimatorBar");
    Part<Image> fill = Require("fill");
    Part<UIItemCreaterComponent> buffs = Require("Buffs");
    Engine::Tween hpTrail, angerRise;
    Engine::Handle<SceneObject> fullAnger;
};

// Follows all units but bosses with their bars, and the parts of a boss while they are hit.
class UIHpComponent : public AUIBaseComponent {
public:
    void Awake();
    void LateUpdate();  // once the units have moved

    // None for bosses.
    UIRoleHpComponent* BarOf(const Creature& unit) const;
    void OnCreatureDead(const Creature& unit);
    void UpdateBossPartHp(const Creature& boss, int part) { bossHp->UpdateBossPartHp(boss, part); }

private:
    struct Bar {
        const Creature* unit;  // of the battle, which outlives its windows
        UIRoleHpComponent* bar;
        Engine::Vector3 head;  // where it was last
    };
    void Place(Bar& bar) const;

    Part<SceneObject> roleHp = Require("UIRoleHp");
    Part<UIBossHpComponent> bossHp = Require("UIBossHp");
    std::vector<Bar> bars;
};

}  // namespace Hotfix
