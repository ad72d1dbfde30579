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

// One object of the interface with what belongs to it: a whole window, or a part of one (a list cell, an
// icon, a tab). Disposing it destroys the object, its parts and its helpers, and gives back what a window has
// loaded.
class UI final : public Entity {
public:
    void Awake() { Awake(nullptr); }
    void Awake(Engine::SceneObject* object);
    void Dispose() override;

    std::string sid;     // free tag, a record's server id
    std::string UIName;  // of a window
    bool IsRootUI = false;

    Engine::Handle<Engine::SceneObject> RootObject;
    Engine::Handle<Engine::SceneObject> OwnerCanvas;  // of a window
    bool IsActive() const { return RootObject && RootObject->IsActive(); }
    void SetActive(bool value) const;

    // Among the siblings of the root object; the last one is drawn on top.
    int GetSiblingPosition() const { return RootObject ? RootObject->SiblingIndex() : 0; }
    void SetSiblingPosition(int position) const;
    void PutFirst() const { SetSiblingPosition(0); }
    void PutLast() const { SetSiblingPosition(INT32_MAX); }

    // The window or widget component, which belongs to a class of AUIBaseComponent.
    AUIBaseComponent& AddUIComponent(const Framework::ComponentClass& type);
    template <class T, class... A>
    T& AddUIComponent(A... arguments) {
        T& component = AddComponent<T, A...>(std::move(arguments)...);
        Adopt(component);
        return component;
    }
    AUIBaseComponent* GetUIComponent() const { return uiBaseComponent; }
    template <class T>
    T* GetUIComponent() const {  // none when it is of another class
        return dynamic_cast<T*>(uiBaseComponent);
    }

    // Helpers, made when first asked for. A part loads through the window that it stands in: outside of one
    // there is no loader, and no sprite.
    UIAssetComponent* AssetComponent();
    Hotfix::AtlasComponent& AtlasComponent();
    UIAnimatorComponent& AnimatorComponent();
    UIBtnComponent& BtnComponent();

    // The window that this is, or that it stands in.
    UI* Window();

    // Parts that are disposed with this one.
    void Add(UI& child);
    void Remove(UI& child);

    // What the template calls by this key: an object, or the T on it. `Require` ends the caller with a line
    // that names what is missing, `Find` gives none.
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
    // The line for that.
    struct MissingPart {
        std::string_view key, type;
    };
    std::string Missing(const std::vector<MissingPart>& parts) const;

    // Ends a window's staged load.
    Engine::CancellationSource AsyncToken;
    // Where it begins once the window is in sight; none while it runs, and afterwards.
    std::optional<int> AsyncStep;

private:
    void Adopt(AUIBaseComponent& component);
    Engine::ReferenceCollector* References() const;

    std::vector<Ref<UI>> children;
    AUIBaseComponent* uiBaseComponent = nullptr;
};

}  // namespace Hotfix
