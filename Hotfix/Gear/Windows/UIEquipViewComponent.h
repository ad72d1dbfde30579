#pragma once

#include "Hotfix/Gear/Windows/UIEquipEnchantComponent.h"
#include "Hotfix/Gear/Windows/UIEquipUpgradeComponent.h"
#include "Hotfix/Icons/UICommonIconComponent.h"

namespace Hotfix {

// Where a piece of equipment is made better. Opened with its sid and that of the hero who wears it, if one
// does.
class UIEquipViewComponent : public AUIBaseComponent {
public:
    void Awake();
    void OnShow(const WindowData& data) override;
    void AddListener() override;
    void OnHide() override;

private:
    enum class Tab { Upgrade, Enchant };
    void SelectTab(Tab newTab);
    void Refresh();
    // Asks first when an enchantment would be lost.
    void Leave(Callback<void()> then = nullptr);

    Part<UICommonIconComponent> icon = Require("equip_parent");
    Part<Text> nameText = Require("nameText");
    Part<UIEquipUpgradeComponent> upgrade = Require("upgrade_container");
    Part<UIEquipEnchantComponent> enchant = Require("enchant_container");
    Part<SceneObject> upgradeSelect = Require("upgradeSelect"), enchantSelect = Require("enchantSelect");
    std::string equipSid, roleSid;
};

// What a piece becomes with its next star, and what that takes. Opened as the one above, to which the player
// comes back.
class UIEquipStarComponent : public AUIBaseComponent {
public:
    void Awake();
    void OnShow(const WindowData& data) override;
    void AddListener() override;

private:
    void RefreshUI();
    Engine::Task<> UpgradeStar();
    void PlayUpgradeAnimation();
    void GoBack();

    Part<UICommonIconComponent> current = Require("curEquipParent"), next = Require("nextEquipParent");
    Part<Text> curLimit = Require("curLevelLimitText"), nextLimit = Require("nextLevelLimitText");
    Part<UIItemCreaterComponent> curAttrs = Require("curAttrs"), nextAttrs = Require("nextAttrs");
    Part<ItemGroup<UICostItemComponent>> costs = Require("cost_items");
    Part<Button> starBtn = Require("starBtn");
    Part<SceneObject> effectParent = Require("effect_parent");
    std::string equipSid, roleSid;
    bool isUpgraded = false;  // it shows what it was until it goes
};

}  // namespace Hotfix
