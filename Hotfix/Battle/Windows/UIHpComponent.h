#pragma once

#include "Engine/Animation/Tween.h"
#include "Engine/Ui/Slider.h"
#include "Hotfix/Battle/Creature.h"
#include "Hotfix/Battle/Windows/UIBossHpComponent.h"
#include "Hotfix/Widgets/UIItemCreaterComponent.h"

namespace Hotfix {

// The health, anger and buffs of a unit, above its head.
class UIRoleHpComponent : public AUIBaseComponent {
public:
    void Show(const Creature& unit);  // shows the current values without animation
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

// Health bars that follow all units except bosses, and the parts of a boss that are being hit.
class UIHpComponent : public AUIBaseComponent {
public:
    void Awake();
    void LateUpdate();  // after the units have moved

    // Null for bosses.
    UIRoleHpComponent* BarOf(const Creature& unit) const;
    void OnCreatureDead(const Creature& unit);
    void UpdateBossPartHp(const Creature& boss, int part) { bossHp->UpdateBossPartHp(boss, part); }

private:
    struct Bar {
        const Creature* unit;  // owned by the battle, which outlives its windows
        UIRoleHpComponent* bar;
        Engine::Vector3 head;  // its last position
    };
    void Place(Bar& bar) const;

    Part<SceneObject> roleHp = Require("UIRoleHp");
    Part<UIBossHpComponent> bossHp = Require("UIBossHp");
    std::vector<Bar> bars;
};

}  // namespace Hotfix
