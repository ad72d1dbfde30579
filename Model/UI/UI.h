#pragma once

#include "Engine/Assets/ReferenceCollector.h"
#include "Engine/Scene/SceneObject.h"
#include "Model/Core/HostLayer.h"

namespace Model {

// A window of the host: its object in the scene, and on this entity the components that drive it. It owns the
// object.
class UI : public Entity {
public:
    void Awake(Engine::SceneObject* rootObject);
    Engine::SceneObject& RootObject() const { return *rootObject; }
    const std::string& Name() const { return rootObject->Name(); }
    void PutFirst() { rootObject->SetFirstSibling(); }

    // A part of the window by its named reference. Throws, with a line that names it, where the template
    // lacks it.
    template <class T>
    T& Require(std::string_view key) const {
        const auto* references = rootObject->Get<Engine::ReferenceCollector>();
        T* const part = references ? references->Find<T>(key) : nullptr;
        if (!part) FailMissing(Framework::ShortNameOf<T>(), key);
        return *part;
    }

    // Parts of the window that have components of their own, by the names of their objects. A second one of a
    // name throws.
    void Add(UI& ui);
    void Remove(std::string_view name);
    // Also takes in an object below this one by its path; none when there is none.
    UI* Get(std::string_view name);

    void Dispose() override;

private:
    [[noreturn]] void FailMissing(std::string_view type, std::string_view key) const;

    Engine::Handle<Engine::SceneObject> rootObject;
    std::map<std::string, Ref<UI>, std::less<>> children;
};

}  // namespace Model
