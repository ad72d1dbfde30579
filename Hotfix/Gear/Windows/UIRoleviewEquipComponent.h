#pragma once

#include "Hotfix/Gear/Windows/UIRoleGearSlotComponent.h"
#include "Hotfix/Widgets/ItemGroup.h"

namespace Hotfix {

// The gear of a hero: equipment on five parts of the body, an artifact and a companion. The template is
// "UIRoleviewEquip".
class UIRoleviewEquipComponent : public AUIBaseComponent {
public:
    void Awake();
    void RefreshData(CreatureData& newRole);
    void RefreshUI();

private:
    void OnClickSlot(const UIRoleGearSlotComponent& slot);

    Part<SceneObject> autoEquipBtn = Require("autoEquipBtn");
    Part<ItemGroup<UIRoleGearSlotComponent>> slots = Require("slots");
    Ref<CreatureData> role;
};

}  // namespace Hotfix
