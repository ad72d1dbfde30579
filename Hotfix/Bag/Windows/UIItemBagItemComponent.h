#pragma once

#include "Hotfix/Core/Callback.h"
#include "Hotfix/Icons/UICommonIconComponent.h"

namespace Hotfix {

// One item of a list to choose from. The list hears which was touched, and tells all its cells, so that one
// at most is marked. The template is "UIItemBagItem".
class UIItemBagItemComponent : public AUIBaseComponent {
public:
    void Awake();
    void Show(int id, std::int64_t numb, Callback<void(int tid)> action);
    // The item that was chosen. Chosen again it is let go.
    void SetSelectState(int id);

private:
    Part<SceneObject> markImg = Require("markImg");
    Part<Text> nameTxt = Require("nameTxt");
    Part<UICommonIconComponent> iconComponent = Require("itemParent");
    int idCache = 0;
    Callback<void(int tid)> clickAction;
};

}  // namespace Hotfix
