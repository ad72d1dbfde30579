#pragma once

#include "Hotfix/UI/AUIBaseComponent.h"

namespace Hotfix {

// Creates copies of a line: call Reset, then NewItem for each. They are copies of the object "template",
// placed below "parent". By default, the template is the first child, and the parent this object.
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
    // Shows a line for each text.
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
