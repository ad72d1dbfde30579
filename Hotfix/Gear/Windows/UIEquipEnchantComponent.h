#pragma once

#include "Hotfix/Gear/EquipData.h"
#include "Hotfix/Icons/UICostItemComponent.h"
#include "Hotfix/Proto/player.pb.h"
#include "Hotfix/Widgets/UIItemCreaterComponent.h"

namespace Hotfix {

// Gives a piece of equipment attributes by chance, which the player then keeps or drops.
class UIEquipEnchantComponent : public AUIBaseComponent {
public:
    void Awake();
    void Show(const std::string& newEquipSid, const std::string& newRoleSid);
    void RefreshUI();
    // What the player has yet to decide about.
    bool HasUnsaved() const { return !unsavedAttrs.empty(); }

private:
    void RefreshCost();
    void ChooseMaterial();
    Engine::Task<> Enchant();
    Engine::Task<> Save();
    // The chosen material and what it needs besides; none while there isn't any.
    const std::vector<int>* Cost() const;

    Part<UIItemCreaterComponent> currAttrs = Require("curr_attrs"), newAttrs = Require("new_attrs");
    Part<UICostItemComponent> costItem = Require("cost_item"), costStone = Require("cost_stone");
    Part<SceneObject> saveBtn = Require("saveBtn"), cancelBtn = Require("cancelBtn"),
                      enchantBtn = Require("enchantBtn"), costParent = Require("costParent"),
                      arrow = Require("attr_arrow"), noAttr = Require("noAttrText"),
                      costRed = Require("cost_redObj");

    std::string equipSid, roleSid;
    int material = 0;  // its tid
    std::vector<props> unsavedAttrs;
};

}  // namespace Hotfix
