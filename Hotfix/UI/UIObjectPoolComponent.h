#pragma once

#include "Hotfix/Res/UIAssetComponent.h"
#include "Hotfix/UI/UIHelper.h"

namespace Hotfix {

// A pool of widgets with the same template, such as markers and tips. T is derived from AUIBaseComponent. All
// widgets are disposed with the pool, wherever they are.
//
//     auto& pool = UIHelper::CreateObjectPool<UITipComponent>(mUI(), *mUI().RootObject, "UITip");
template <class T>
class UIObjectPoolComponent : public Component {
public:
    using SceneObject = Engine::SceneObject;

    void Init(const std::string& templateName) {
        SceneObject* const found = Pool().AssetComponent()->GetUIPrefab(templateName);
        if (!found) throw std::runtime_error("no template '" + templateName + "'");
        Init(*found);
    }
    void Init(SceneObject& newTemplate) {
        original = &newTemplate;
        poolStack.clear();
    }

    // Returns an active widget at the pool's origin, in front of its siblings.
    T& GetNextItem() {
        // A widget that was moved to another object may have been destroyed with it.
        while (!poolStack.empty() && !IsThere(poolStack.back())) poolStack.pop_back();
        if (poolStack.empty()) PopulatePool(1);
        T& item = *poolStack.back();
        poolStack.pop_back();
        SceneObject& object = *item.mUI().RootObject;
        object.SetActive(true);
        object.SetLastSibling();
        object.transform.SetLocalPosition({});
        return item;
    }
    void AddItemToPool(T& item) {
        if (!item.mUI().RootObject || Contains(item)) return;
        item.mUI().SetActive(false);
        item.mUI().RootObject->SetParent(Pool().RootObject.Get(), Engine::Placement::KeepLocal);
        poolStack.push_back(&item);
    }
    void PopulatePool(int count) {
        for (int i = 0; i < count; ++i) {
            SceneObject& object = UIHelper::AddChild(*original, *Pool().RootObject);
            AddItemToPool(UIHelper::CreateComponent<T>(Pool(), object));
        }
    }
    bool Contains(const T& item) const { return std::ranges::count(poolStack, &item, &Ref<T>::Get) > 0; }

private:
    UI& Pool() const { return *static_cast<UI*>(Parent); }
    static bool IsThere(const Ref<T>& item) { return item && item->mUI().RootObject; }

    Engine::Handle<SceneObject> original;
    std::vector<Ref<T>> poolStack;  // free widgets
};

template <class T>
UIObjectPoolComponent<T>& UIHelper::CreateObjectPool(UI& parent, SceneObject& poolObject,
                                                     const std::string& templateName) {
    auto& pool = CreateUI(parent, poolObject).AddComponent<UIObjectPoolComponent<T>>();
    pool.Init(templateName);
    return pool;
}

}  // namespace Hotfix
