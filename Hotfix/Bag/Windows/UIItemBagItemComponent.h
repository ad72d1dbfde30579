#pragma once

#include "Hotfix/Core/Callback.h"
#include "Hotfix/Icons/UICommonIconComponent.h"

namespace Hotfix {

// An item in a list to choose from. The list gets the touches and passes the chosen item to all its cells, so
// that at most one is marked. The template is "UIItemBagItem".
class UIItemBagItemComponent : public AUIBaseComponent {
public:
    void Awake();
    void Show(int id, std::int64_t numb, Callback<void(int tid)> action);
    // Marks the cell if it shows the chosen item. Removes the mark if it was marked already.
    void SetSelectState(int id);

private:
    Part<SceneObject> markImg = Require("markImg");
    Part<Text> nameTxt = Require("nameTxt");
    Part<UICommonIconComponent> iconComponent = Require("itemParent");
    int idCache = 0;
    Callback<void(int tid)> clickAction;
};

}  // namespace Hotfix
