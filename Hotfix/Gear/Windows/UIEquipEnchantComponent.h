#pragma once

#include "Hotfix/Gear/EquipData.h"
#include "Hotfix/Proto/player.pb.h"
#include "Hotfix/Widgets/ItemGroup.h"
#include "Hotfix/Widgets/UICommonIconComponent.h"
#include "Hotfix/Widgets/UICostItemComponent.h"
#include "Hotfix/Widgets/UIItemCreaterComponent.h"

namespace Hotfix {

// A material to enchant with, and how much there is of it.
class UIEnchantMaterialComponent : public AUIBaseComponent {
public:
    void Show(int tid, std::int64_t count, bool isChosen);

private:
    Part<UICommonIconComponent> icon = Require("icon");
    Part<SceneObject> select = Require("select");
};

// Gives a piece of equipment attributes by chance, which the player then keeps or drops.
class UIEquipEnchantComponent : public AUIBaseComponent {
public:
    void Awake();
    void Show(const std::string& newEquipSid, const std::string& newRoleSid);
    void RefreshUI();
    // What the player has yet to decide about.
    bool HasUnsaved() const { return !unsavedAttrs.empty(); }

private:
    Engine::Task<> Enchant();
    Engine::Task<> Save();
    // The chosen material and what it needs besides; none while there isn't any.
    const std::vector<int>* Cost() const;

    Part<UIItemCreaterComponent> currAttrs = Require("curr_attrs"), newAttrs = Require("new_attrs");
    Part<ItemGroup<UIEnchantMaterialComponent>> materials = Require("materials");
    Part<UICostItemComponent> costStone = Require("cost_stone");
    Part<SceneObject> saveBtn = Require("saveBtn"), cancelBtn = Require("cancelBtn"),
                      enchantBtn = Require("enchantBtn"), costParent = Require("costParent"),
                      arrow = Require("attr_arrow"), noAttr = Require("noAttrText");

    std::string equipSid, roleSid;
    int material = 0;  // its tid
    std::vector<props> unsavedAttrs;
};

}  // namespace Hotfix
