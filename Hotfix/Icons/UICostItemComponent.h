#pragma once

#include "Hotfix/Core/Callback.h"
#include "Hotfix/UI/AUIBaseComponent.h"

namespace Hotfix {

// A price, red if the player can't pay it. A touch describes the item. The template is "UICostItem".
class UICostItemComponent : public AUIBaseComponent {
public:
    void Awake();
    // A count of 0 is hidden, unless AlwaysShowCount is set.
    void ShowByItem(int itemId, std::int64_t count);
    void ShowByItem(int itemId, std::int64_t count, std::int64_t currentCount);
    void Hide() { mUI().SetActive(false); }
    // Shows a plus sign, for an empty slot that takes an item.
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
