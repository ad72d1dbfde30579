#pragma once

#include "Hotfix/Heroes/CreatureData.h"
#include "Hotfix/Heroes/RoleStarComponent.h"
#include "Hotfix/Widgets/UIItemCreaterComponent.h"

namespace Hotfix {

// What "UIRoleStarUp" is opened with, once the server has raised a hero.
struct RoleStarUpData {
    using Step = RoleStarComponent::Step;

    Ref<CreatureData> role;
    Step step = Step::Star;
    int value = 0;                // the star or grade that it has reached
    std::int64_t fightPower = 0;  // that it had before
};

// Celebrates a hero's new star or grade, and says what it brings.
class UIRoleStarUpComponent : public AUIBaseComponent {
public:
    void Awake();
    void OnShow(const WindowData& arguments) override;
    // The server may tell of the new fight power only now.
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
