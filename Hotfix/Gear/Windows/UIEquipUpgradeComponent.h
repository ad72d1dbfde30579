#pragma once

#include "Hotfix/Gear/EquipData.h"
#include "Hotfix/Icons/UICostItemComponent.h"
#include "Hotfix/Widgets/ItemGroup.h"
#include "Hotfix/Widgets/LongPressComponent.h"
#include "Hotfix/Widgets/UIFlyTipsComponent.h"
#include "Hotfix/Widgets/UIItemCreaterComponent.h"

namespace Hotfix {

// Raises the level of a piece of equipment. While the button is held, the shown level rises; on release, one
// request asks for the last level. At the level cap of its star, the button leads to the next star.
class UIEquipUpgradeComponent : public AUIBaseComponent {
public:
    void Awake();
    void Show(const std::string& newEquipSid, const std::string& newRoleSid);
    // Call this when the server has updated the piece or the bag.
    void RefreshUI();
    // Called when the piece has reached its level cap, and when the player touches the star button.
    Callback<void()> OnStar;

private:
    EquipData* Equip() const;  // null if it has been removed
    void OnStep();
    void OnEnd();
    void ShowGains(const EquipData& equip);
    Engine::Task<> SendUpgradeRequest(int level);
    const RowList& LevelUpCost(int level) const;
    std::int64_t Owned(int tid) const;

    Part<SceneObject> costParent = Require("cost_parent"), upgradeBtn = Require("upgradeBtn"),
                      starBtn = Require("starBtn");
    Part<Text> maxLevelText = Require("maxLevelText"), starHintText = Require("starHintText");
    Part<ItemGroup<UICostItemComponent>> costs = Require("cost_items");
    Part<UIItemCreaterComponent> curAttrs = Require("curAttrs"), nextAttrs = Require("nextAttrs");
    Part<UIFlyTipsComponent> flyTips = Require("effect_parent");
    Part<SceneObject> lightParent = Require("light_parent");
    LongPressComponent* press = nullptr;

    std::string equipSid, roleSid;
    int targetLevel = 0;  // including levels that haven't been requested yet
    Engine::Handle<SceneObject> upgradeEffect;
};

}  // namespace Hotfix
