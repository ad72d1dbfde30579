#pragma once

#include "Engine/Animation/Tween.h"
#include "Hotfix/Battle/Creature.h"
#include "Hotfix/Battle/Windows/UIBuffTipsComponent.h"

namespace Hotfix {

// A unit that waits for its turn.
class UIBattleHudCtHeadCardComponent : public AUIBaseComponent {
public:
    void UpdateData(const Creature* newUnit);  // null hides the card
    // Slides to `target`, then returns to its own position and shows the next unit.
    void MoveTo(const SceneObject& target, const Creature* next);
    void Arrive();
    void Die();
    const Creature* Unit() const { return unit; }

private:
    Part<Image> iconImg = Require("iconImg"), frameImg = Require("frameImg"), bgImg = Require("bgImg"),
                bossTagImg = Require("bossTagImg");
    const Creature* unit = nullptr;
    Engine::Tween slide, growth;
};

// The order of turns. The acting unit stands on a stage; the next ones queue beside it and move up by one
// position each turn.
class UIBattleHudCtBarComponent : public AUIBaseComponent {
public:
    void Awake();
    // Call this once. Units that join the battle later get no card.
    void InitPerformer(const std::vector<const Creature*>& own, const std::vector<const Creature*>& enemy);
    void UpdateRound(const Creature& acting);
    // Completes all running animations.
    void Arrive();
    void ShowUniqueSkill(const Creature& unit);
    void HideStageEffect();
    void Die(const Creature& unit);

private:
    enum class StageEffect { None, Turn, UniqueSkill };

    std::vector<const Creature*> LocalSimulationPerformerOrder() const;
    void FitWay(int cards);
    void SetStagePerformer(const Creature& unit);
    void UpdateStageEffect(StageEffect effect);

    Part<SceneObject> positionRoot = Require("positionRoot"), stagePoint = Require("stagePoint"),
                      cardStack = Require("cardStack"), stageBuffRoot = Require("stageBuffRoot"),
                      buffLabelTemp = Require("buffLabelTemp"), effectRoot = Require("effectRoot"),
                      way = Find("way"),  // the background of the queue
        stage = Find("stage");
    Part<Engine::RawImage> stageHeadRimg = Require("stageHeadRimg");
    std::vector<const Creature*> performerList;  // owned by the battle, which outlives its windows
    const Creature* stagePerformer = nullptr;
    std::vector<UIBattleHudCtHeadCardComponent*> headCards;
    std::vector<UIBuffItemComponent*> buffs;
    Engine::Handle<SceneObject> stageEffect, stageSkillEffect;
    Engine::Tween appearance;
};

}  // namespace Hotfix
