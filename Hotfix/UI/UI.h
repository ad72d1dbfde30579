#pragma once

#include "Engine/Assets/ReferenceCollector.h"
#include "Engine/Async/Cancellation.h"
#include "Hotfix/Core/LogicLayer.h"

namespace Hotfix {

class AtlasComponent;
class AUIBaseComponent;
class UIAnimatorComponent;
class UIAssetComponent;
class UIBtnComponent;

// An object of the user interface with its components: a window, or a part of one (a list cell, an icon, a
// tab). Disposing it destroys the object, its parts and its helpers, and releases the assets that a window
// has loaded.
class UI final : public Entity {
public:
    void Awake() { Awake(nullptr); }
    void Awake(Engine::SceneObject* object);
    void Dispose() override;

    std::string sid;     // optional: the server's id of the record that it shows
    std::string UIName;  // windows only
    bool IsRootUI = false;

    Engine::Handle<Engine::SceneObject> RootObject;
    Engine::Handle<Engine::SceneObject> OwnerCanvas;  // windows only
    bool IsActive() const { return RootObject && RootObject->IsActive(); }
    void SetActive(bool value) const;

    // Position among the siblings of the root object; the last one is drawn on top.
    int GetSiblingPosition() const { return RootObject ? RootObject->SiblingIndex() : 0; }
    void SetSiblingPosition(int position) const;
    void PutFirst() const { SetSiblingPosition(0); }
    void PutLast() const { SetSiblingPosition(INT32_MAX); }

    // Adds the window or widget component, which is derived from AUIBaseComponent. There can be only one.
    AUIBaseComponent& AddUIComponent(const Framework::ComponentClass& type);
    template <class T, class... A>
    T& AddUIComponent(A... arguments) {
        T& component = AddComponent<T, A...>(std::move(arguments)...);
        Adopt(component);
        return component;
    }
    AUIBaseComponent* GetUIComponent() const { return uiBaseComponent; }
    template <class T>
    T* GetUIComponent() const {  // null if it is of another class
        return dynamic_cast<T*>(uiBaseComponent);
    }

    // Helpers, created on first use. Parts load assets through their window; without one, AssetComponent
    // returns null and there are no sprites.
    UIAssetComponent* AssetComponent();
    Hotfix::AtlasComponent& AtlasComponent();
    UIAnimatorComponent& AnimatorComponent();
    UIBtnComponent& BtnComponent();

    // Returns the window that this is or belongs to, or null.
    UI* Window();

    // Parts are disposed with this object, or when they are removed.
    void Add(UI& child);
    void Remove(UI& child);

    // Returns the object, or the component T of the object, that the template has under this key. If there is
    // none, `Require` throws std::runtime_error with its name, and `Find` returns null.
    template <class T>
    T& Require(std::string_view key) const {
        if (T* found = Find<T>(key)) return *found;
        throw std::runtime_error(Missing({{key, Framework::ShortNameOf<T>()}}));
    }
    template <class T>
    T* Find(std::string_view key) const {
        const Engine::ReferenceCollector* references = References();
        return references ? references->Find<T>(key) : nullptr;
    }
    // Returns the error message for missing parts.
    struct MissingPart {
        std::string_view key, type;
    };
    std::string Missing(const std::vector<MissingPart>& parts) const;

    // Cancels a window's staged load.
    Engine::CancellationSource AsyncToken;
    // The step at which the staged load starts when the window is visible; std::nullopt during and after it.
    std::optional<int> AsyncStep;

private:
    void Adopt(AUIBaseComponent& component);
    Engine::ReferenceCollector* References() const;

    std::vector<Ref<UI>> children;
    AUIBaseComponent* uiBaseComponent = nullptr;
};

}  // namespace Hotfix
