#pragma once

#include "Hotfix/Core/Callback.h"
#include "Hotfix/UI/AUIBaseComponent.h"

namespace Hotfix {

// A price: red while the player has less. A touch tells about the item. The template is "UICostItem".
class UICostItemComponent : public AUIBaseComponent {
public:
    void Awake();
    // An item that costs nothing shows no number, unless it is to.
    void ShowByItem(int itemId, std::int64_t count);
    void ShowByItem(int itemId, std::int64_t count, std::int64_t currentCount);
    void Hide() { mUI().SetActive(false); }
    // A plus where an item can be put in.
    void ShowNullState();
    bool AlwaysShowCount = false;

    Callback<void(UICostItemComponent& self)> onClick;

private:
    Part<Text> numText = Require("num_text");
    Part<Image> icon = Require("icon_image");
    Part<SceneObject> itemButton = Find("item_button"), addgo = Find("add");
    Engine::Color defaultNumColor;
    int resId = 0;
};

}  // namespace Hotfix
