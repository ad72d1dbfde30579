#pragma once

#include "Hotfix/Heroes/RoleRules.h"
#include "Hotfix/Heroes/Windows/UIRoleCostItemComponent.h"
#include "Hotfix/Heroes/Windows/UISkillItemComponent.h"
#include "Hotfix/Widgets/ItemGroup.h"

namespace Hotfix {

// A hero's next star: the gains, and the heroes that it consumes.
class UIRoleviewStarComponent : public AUIBaseComponent {
public:
    void Awake();
    // Discards the heroes that were chosen before.
    void RefreshData(CreatureData& newRole);
    // Removes chosen heroes that the player doesn't have any more.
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
