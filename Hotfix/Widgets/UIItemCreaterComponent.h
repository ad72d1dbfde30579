#pragma once

#include "Hotfix/UI/AUIBaseComponent.h"

namespace Hotfix {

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
    // One line for each text.
    void ShowTexts(const std::vector<std::string>& texts);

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
