#pragma once

#include "Engine/Animation/Tween.h"
#include "Engine/Ui/Slider.h"
#include "Hotfix/Battle/Creature.h"
#include "Hotfix/UI/AUIBaseComponent.h"

namespace Hotfix {

// A unit in a team's panel.
class UiBattleTeamRoleModelComponent : public AUIBaseComponent {
public:
    void Show(const Creature& newUnit);
    const Creature& Unit() const { return *unit; }
    void Hurt();
    void Die();
    // Full anger glows until it is used. BurstAnger plays the effect at the start.
    void BurstAnger();
    void ShowAnger();
    void HideAnger();

private:
    Part<Image> head = Require("HeadIconImg");
    const Creature* unit = nullptr;  // owned by the battle, which outlives its windows
    Engine::Handle<SceneObject> glow, burst;
    Engine::Tween flash;
    bool isDead = false;
};

// The panel of one side: its leader, its units and their total health.
class UiBattleTeamInfoComponent : public AUIBaseComponent {
public:
    // `units` are in the order of their positions. The enemies' layout is mirrored.
    void InitTeamInfo(std::vector<const Creature*> units);
    void ShowLeader(Engine::Sprite* head, std::int64_t fightPower);

    UiBattleTeamRoleModelComponent* FindTeamRoleModel(const Creature& unit) const;
    void UpdateRoleHp(const Creature& unit);

private:
    float HealthShare() const;

    Part<Engine::Slider> HpBar = Require("HpBar"), HpAnimatorBar = Require("HpAnimatorBar");
    Part<SceneObject> BattleRole = Require("BattleRole");
    Part<Image> IconImg = Find("IconImg"), HeadIconImg = Find("HeadIconImg");
    Part<Text> FightingTxt = Require("FightingTxt");
    Part<SceneObject> FightingIcon = Find("FightingIcon");
    std::vector<UiBattleTeamRoleModelComponent*> fighters;  // live as long as the panel
    double maxHp = 0;
    Engine::Tween trail;
};

}  // namespace Hotfix
