#pragma once

#include "Engine/Assets/ReferenceCollector.h"
#include "Engine/Scene/SceneObject.h"
#include "Model/Core/HostLayer.h"

namespace Model {

// A window of the host. Owns its scene object. The components on this entity control it.
class UI : public Entity {
public:
    void Awake(Engine::SceneObject* rootObject);
    Engine::SceneObject& RootObject() const { return *rootObject; }
    const std::string& Name() const { return rootObject->Name(); }
    void PutFirst() { rootObject->SetFirstSibling(); }

    // Returns a part of the window by the name of its reference. Throws std::runtime_error if the template
    // lacks it.
    template <class T>
    T& Require(std::string_view key) const {
        const auto* references = rootObject->Get<Engine::ReferenceCollector>();
        T* const part = references ? references->Find<T>(key) : nullptr;
        if (!part) FailMissing(Framework::ShortNameOf<T>(), key);
        return *part;
    }

    // Parts of the window that have components of their own, by the names of their objects. Throws
    // std::logic_error if there is already one of this name.
    void Add(UI& ui);
    void Remove(std::string_view name);
    // Also creates parts for descendant objects, by their path. Returns null if there is none.
    UI* Get(std::string_view name);

    void Dispose() override;

private:
    [[noreturn]] void FailMissing(std::string_view type, std::string_view key) const;

    Engine::Handle<Engine::SceneObject> rootObject;
    std::map<std::string, Ref<UI>, std::less<>> children;
};

}  // namespace Model
