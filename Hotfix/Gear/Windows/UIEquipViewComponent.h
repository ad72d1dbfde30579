#pragma once

#include "Hotfix/Gear/Windows/UIEquipEnchantComponent.h"
#include "Hotfix/Gear/Windows/UIEquipUpgradeComponent.h"
#include "Hotfix/Icons/UICommonIconComponent.h"

namespace Hotfix {

// Upgrades and enchants a piece of equipment. Opened with its sid and that of the hero who wears it, if there
// is one.
class UIEquipViewComponent : public AUIBaseComponent {
public:
    void Awake();
    void OnShow(const WindowData& data) override;
    void OnHide2Show() override { Refresh(); }
    void AddListener() override;
    void OnHide() override;

private:
    enum class Tab { Upgrade, Enchant };
    void SelectTab(Tab newTab);
    void Refresh();
    // Closes the window. Asks first if an enchantment would be lost.
    void Leave(Callback<void()> then = nullptr);

    Part<UICommonIconComponent> icon = Require("equip_parent");
    Part<Text> nameText = Require("nameText");
    Part<UIEquipUpgradeComponent> upgrade = Require("upgrade_container");
    Part<UIEquipEnchantComponent> enchant = Require("enchant_container");
    Part<SceneObject> upgradeSelect = Require("upgradeSelect"), enchantSelect = Require("enchantSelect");
    std::string equipSid, roleSid;
};

// Shows the gains and costs of a piece's next star. Opened with the same arguments as the window above, to
// which it returns.
class UIEquipStarComponent : public AUIBaseComponent {
public:
    void Awake();
    void OnShow(const WindowData& data) override;
    void OnHide2Show() override { RefreshUI(); }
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
    bool isUpgraded = false;  // the window shows the old piece until it closes
};

}  // namespace Hotfix
