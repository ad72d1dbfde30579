#pragma once

#include "Hotfix/Gear/EquipData.h"
#include "Hotfix/Icons/UICostItemComponent.h"
#include "Hotfix/Widgets/ItemGroup.h"
#include "Hotfix/Widgets/LongPressComponent.h"
#include "Hotfix/Widgets/UIFlyTipsComponent.h"
#include "Hotfix/Widgets/UIItemCreaterComponent.h"

namespace Hotfix {

// Raises the level of a piece of equipment. While the player holds the button the levels rise at once, and
// one request asks for the last one when he lets go. At the cap of its star the button leads to the next one.
class UIEquipUpgradeComponent : public AUIBaseComponent {
public:
    void Awake();
    void Show(const std::string& newEquipSid, const std::string& newRoleSid);
    // What the server has said of the piece or of the bag.
    void RefreshUI();
    // The piece is ready for its next star, and the player wants to see it.
    Callback<void()> OnStar;

private:
    EquipData* Equip() const;  // none once it is gone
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
    int targetLevel = 0;  // with the levels to come
    Engine::Handle<SceneObject> upgradeEffect;
};

}  // namespace Hotfix
