#pragma once

#include "Hotfix/Core/Callback.h"
#include "Hotfix/UI/UICommonIconComponent.h"
#include "Hotfix/UI/UIHelper.h"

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

private:
    Part<UICommonIconComponent> commonIcon = Require("itemBtn");
};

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

// Copies of one line, as many as a grid needs at the moment: Reset, then NewItem for each. The line is the
// object "template", the copies go below "parent"; an object without references has it as its first child.
class UIItemCreaterComponent : public AUIBaseComponent {
public:
    void Awake();
    int Count() const { return enabledCount; }
    UI& NewItem();
    UI* GetItem(int index) const { return index < enabledCount ? items[index] : nullptr; }
    template <class T>
    T& NewItemWithComponent() {
        return With<T>(NewItem());
    }
    template <class T>
    T* GetItemWithComponent(int index) const {
        UI* const item = GetItem(index);
        return item ? &With<T>(*item) : nullptr;
    }
    void Reset();

private:
    template <class T>
    static T& With(UI& item) {
        T* const found = item.GetUIComponent<T>();
        return found ? *found : item.AddUIComponent<T>();
    }

    Part<SceneObject> lineTemplate = Find("template"), lineParent = Find("parent");
    Engine::Handle<SceneObject> original, parent;
    int enabledCount = 0;
    std::vector<UI*> items;
};

}  // namespace Hotfix
