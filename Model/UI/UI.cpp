/*
 * Ties an entity to a scene object and manages its parts as a tree of further UI entities. Parts
 * are added explicitly or created by Get on first use, and are disposed with their parent. Awake
 * must come first, since names and lookups depend on rootObject.
 */
#include "Model/UI/UI.h"

#include "Engine/Core/Format.h"

namespace Model {

using Engine::Format;

void UI::Awake(Engine::SceneObject* newRootObject) { rootObject = newRootObject; }

void UI::Add(UI& ui) {
    Ref<UI>& child = children[ui.Name()];
    // The entry of a disposed part is empty, so its name can be used again.
    if (child) throw std::logic_error(Format("{0} has a {1}", Name(), ui.Name()));
    child = &ui;
    ui.Parent = this;
}

void UI::Remove(std::string_view name) {
    const auto found = children.find(name);
    if (found == children.end()) return;
    const Ref<UI> child = found->second;
    children.erase(found);
    if (child) child->Dispose();
}

UI* UI::Get(std::string_view name) {
    // A part that was disposed separately is created again.
    if (const auto found = children.find(name); found != children.end() && found->second)
        return found->second.Get();
    Engine::SceneObject* const object = rootObject->Find(name);
    if (!object) return nullptr;
    // Parts are stored by object name, but may be requested by path: "a/b" is stored as "b", so
    // the lookup above misses it the second time.
    for (const auto& [partName, part] : children) {
        if (part && &part->RootObject() == object) return part.Get();  // found by its path before
    }
    UI& child = ComponentFactory::Create<UI, Engine::SceneObject*>(object);
    Add(child);
    return &child;
}

void UI::Dispose() {
    if (IsDisposed()) return;
    Entity::Dispose();
    // Empties the map before disposing of the parts, and destroys the scene object only after
    // them.
    for (const auto& [name, child] : std::exchange(children, {})) {
        if (child) child->Dispose();
    }
    if (auto* object = rootObject.Get()) object->Destroy();
    rootObject = nullptr;
}

void UI::FailMissing(std::string_view type, std::string_view key) const {
    throw std::runtime_error(Format("{0}: no {1} '{2}'", Name(), type, key));
}

}  // namespace Model
