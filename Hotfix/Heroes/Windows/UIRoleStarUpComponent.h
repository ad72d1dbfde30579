#pragma once

#include "Hotfix/Heroes/CreatureData.h"
#include "Hotfix/Heroes/RoleStarComponent.h"
#include "Hotfix/Widgets/UIItemCreaterComponent.h"

namespace Hotfix {

// The argument of "UIRoleStarUp", which opens after the server has upgraded a hero.
struct RoleStarUpData {
    using Step = RoleStarComponent::Step;

    Ref<CreatureData> role;
    Step step = Step::Star;
    int value = 0;                // the new star or grade
    std::int64_t fightPower = 0;  // before the upgrade
};

// Celebrates a hero's new star or grade, and shows the gains.
class UIRoleStarUpComponent : public AUIBaseComponent {
public:
    void Awake();
    void OnShow(const WindowData& arguments) override;
    // The new fight power may arrive after the window has opened.
    void OnUpdate(const WindowData&) override { RefreshFight(); }

private:
    Engine::Task<> Appear();
    void RefreshFight();

    Part<SceneObject> content = Require("content"), effectBack = Require("effect_back"),
                      effectFront = Require("effect_front");
    Part<Text> levelDescText = Require("levelDescText"), fightText = Require("fightText");
    Part<UIItemCreaterComponent> attributes = Require("attr_grid");
    RoleStarUpData data;
};

}  // namespace Hotfix
