#pragma once

#include "Engine/Animation/Tween.h"
#include "Engine/Ui/Slider.h"
#include "Hotfix/Battle/Creature.h"
#include "Hotfix/Widgets/ItemGroup.h"
#include "Hotfix/Widgets/UIItemCreaterComponent.h"

namespace Hotfix {

// A part of a boss with its health. A pair of limbs counts as one part.
class UIBossPartCellComponent : public AUIBaseComponent {
public:
    void Show(int partId);
    // Returns true if the part has just been destroyed.
    bool UpdateHP(const Creature& boss);
    void SetmMask(bool isDestroyed);

private:
    Part<Image> icon = Require("icon");
    Part<SceneObject> mask = Require("mask");
    Part<Engine::Slider> partHP = Find("partHP");  // only in battles
    int nPart = 0;
    std::int64_t nNowHp = -1;  // -1: not read yet
    Engine::Tween flash;
};

// The state of a boss: its health, drawn as several bars on top of each other, its break bar, parts and
// buffs.
class UIBattleHUD_BossInfo : public AUIBaseComponent {
public:
    void SetData(const Creature& boss);
    const Creature* Boss() const { return creature; }
    void UpdateBossHp();
    void UpdateBossBreak();
    void UpdatePart(const std::vector<int>& partIds);
    void UpdateBuff();
    void UseSkill();
    void UseSkillFinsh();
    void EnterBossBrokenState();
    void FinishBossBroken();
    // Returns the position at which changes of the break bar appear.
    Engine::Vector3 GetBreakValuePos() const { return breakValue->transform.Position(); }

private:
    void ShowBars(std::int64_t bars);
    void ShowBroken();
    SceneObject* Play(Engine::Handle<SceneObject>& effect, std::string_view name, SceneObject& place);

    Part<Engine::Slider> hpBar = Require("hpBar"), shadowHpBar = Require("shadowHpBar"),
                         breakBar = Require("breakBar");
    Part<Image> hpFillImage = Require("hpFillImage"), nextHpFillImage = Require("nextHpFillImage"),
                iconImg = Require("iconImg"), hitLight = Find("tweenAnimation");
    Part<Text> hpCountText = Require("hpCountText"), brokenText = Require("brokenText");
    Part<UIItemCreaterComponent> buffs = Require("Buffs");
    Part<ItemGroup<UIBossPartCellComponent>> parts = Require("partRoot");
    Part<SceneObject> breakValue = Require("BreakValue"), breakPlace = Require("effect_break_one"),
                      skillPlace = Require("effect_break_loop"), brokenPlace = Require("effect_break_text"),
                      brokenTextObject = Require("brokenTextObject");
    const Creature* creature = nullptr;  // owned by the battle, which outlives its windows
    std::int64_t hpPer = 1, hpDeviation = 0, lastHpCount = 0;
    std::map<int, UIBossPartCellComponent*> partDic;
    Engine::Handle<SceneObject> breakEffect, skillEffect, brokenEffect;
    Engine::Tween trail, hitFlash;
    std::optional<Engine::Vector3> brokenTextPlace;  // final position of the caption
};

}  // namespace Hotfix
