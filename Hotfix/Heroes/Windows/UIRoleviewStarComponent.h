#pragma once

#include "Hotfix/Heroes/RoleRules.h"
#include "Hotfix/Heroes/Windows/UIRoleCostItemComponent.h"
#include "Hotfix/Heroes/Windows/UISkillItemComponent.h"
#include "Hotfix/Widgets/ItemGroup.h"

namespace Hotfix {

// A hero's next star: what it brings, and the heroes that are given up for it.
class UIRoleviewStarComponent : public AUIBaseComponent {
public:
    void Awake();
    // The heroes that were chosen for another one, or for the star before, go back.
    void RefreshData(CreatureData& newRole);
    // Without those that the player doesn't have any more.
    void RefreshCosts() { costs->RefreshCosts(); }

private:
    void RefreshSkills(const RoleRules::Hero& hero);
    Engine::Task<> OnClickUpgrade();

    Part<Text> levelLimtText = Require("levelLimtText");
    Part<SceneObject> content = Require("content"), maxContent = Require("max_content"),
                      skillArrow = Require("skillArrow");
    Part<UIRoleCostGroupComponent> costs = Require("role_items");
    Part<UISkillItemComponent> curSkill = Require("curSkillParent"), nextSkill = Require("nextSkillParent");
    Part<UIStarComponent> curStars = Require("curStarGo"), nextStars = Require("nextStarsGo");
    Ref<CreatureData> role;
};

}  // namespace Hotfix
