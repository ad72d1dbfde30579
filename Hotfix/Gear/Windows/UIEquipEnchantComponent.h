#pragma once

#include "Hotfix/Gear/EquipData.h"
#include "Hotfix/Icons/UICostItemComponent.h"
#include "Hotfix/Proto/player.pb.h"
#include "Hotfix/Widgets/UIItemCreaterComponent.h"

namespace Hotfix {

// Gives a piece of equipment random attributes, which the player saves or discards.
class UIEquipEnchantComponent : public AUIBaseComponent {
public:
    void Awake();
    void Show(const std::string& newEquipSid, const std::string& newRoleSid);
    void RefreshUI();
    // Returns true if there are new attributes that the player has neither saved nor discarded.
    bool HasUnsaved() const { return !unsavedAttrs.empty(); }

private:
    void RefreshCost();
    void ChooseMaterial();
    Engine::Task<> Enchant();
    Engine::Task<> Save();
    // The chosen material and the stones that it requires. Null if no material is chosen or left.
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
