#pragma once

#include "Hotfix/Core/Callback.h"
#include "Hotfix/Icons/UICommonIconComponent.h"

namespace Hotfix {

// An item or a reward to touch: a common icon on a button. The template is "UIPropItem".
class UIPropItemComponent : public AUIBaseComponent {
public:
    void Awake();
    void Show(const reward_info& reward);
    void Show(int itemTid, std::int64_t count);
    void ShowGray(bool isGray);
    void SetScale(float size);

    // In the place of telling about the item.
    Callback<void(UIPropItemComponent& self)> onClick;
    ClickSound clickSound;

private:
    Part<UICommonIconComponent> commonIcon = Require("itemBtn");
};

}  // namespace Hotfix
