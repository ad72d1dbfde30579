#pragma once

#include "Hotfix/Core/Callback.h"
#include "Hotfix/Icons/UICommonIconComponent.h"

namespace Hotfix {

// An item or a reward as a button with a common icon. The template is "UIPropItem".
class UIPropItemComponent : public AUIBaseComponent {
public:
    void Awake();
    void Show(const reward_info& reward);
    void Show(int itemTid, std::int64_t count);
    void ShowGray(bool isGray);
    void SetScale(float size);

    // Replaces opening the item's description.
    Callback<void(UIPropItemComponent& self)> onClick;
    ClickSound clickSound;

private:
    Part<UICommonIconComponent> commonIcon = Require("itemBtn");
};

}  // namespace Hotfix
