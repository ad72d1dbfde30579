/*
 * Opens, shows and closes the host's windows, keeping at most one for each type. Awake indexes the
 * registered factories by type; Create then looks up the factory, has it instantiate the window,
 * puts the object on its canvas and records it in uis. That map decides what counts as open, so a
 * hidden window is still in it. Awake has to run before Create, which needs both the factories and
 * the root object.
 */
#include "Model/UI/UIComponent.h"

#include "Engine/Assets/CanvasConfig.h"
#include "Engine/Core/Format.h"
#include "Engine/Scene/SceneGraph.h"
#include "Model/Core/Game.h"
#include "Model/Core/LayerNames.h"
#include "Model/Res/ResourcesComponent.h"

namespace Model {

using Engine::Format;

// The type serves as both the bundle name and the template name. The check avoids loading a bundle
// again that stayed loaded after an earlier window closed.
UI& UIFactory::CreateWindow(std::string_view type) {
    auto& resources = ResourcesComponent::Instance();
    if (!resources.IsLoadedBundle(type)) resources.LoadBundle(type);
    Engine::SceneObject& object = resources.Instantiate(type, type);
    LayerNames::SetObjectLayer(LayerNames::UI, &object);
    return ComponentFactory::Create<UI, Engine::SceneObject*>(&object);
}

void UIComponent::Awake() {
    root = Engine::SceneGraph::Current().Find("Global/UI");
    for (const UIFactory& factory : Game::Registry().All<UIFactory>()) {
        // The map keeps pointers to the registry's own factories, so these must not move or go
        // away while it is in use. A second factory for a type fails here at start-up instead of
        // being ignored.
        if (!UiTypes.emplace(factory.type, &factory).second) {
            throw std::logic_error(Format("已经存在同类UI Factory: {0}", factory.type));
        }
    }
}

UI& UIComponent::Create(std::string_view type) {
    if (UI* open = Get(type)) {
        open->RootObject().SetActive(true);
        return *open;
    }
    try {
        UI& window = Open(type);
        // An entry may remain whose window is already gone, which Get reports as null. A plain
        // insert would keep that dead entry, so it is overwritten.
        uis.insert_or_assign(std::string(type), Ref<UI>(&window));
        return window;
    } catch (const std::exception& e) {
        // Adds the type to the cause. An unregistered "Foo", for example, raises a logic_error in
        // Open and leaves here as a runtime_error reading "Foo UI 错误: unknown window".
        throw std::runtime_error(Format("{0} UI 错误: {1}", type, e.what()));
    }
}

UI& UIComponent::Open(std::string_view type) {
    const auto factory = UiTypes.find(type);
    if (factory == UiTypes.end()) throw std::logic_error("unknown window");
    UI& window = factory->second->create(type);
    try {
        PutOnCanvas(window.RootObject());
    } catch (...) {
        // The window isn't in uis yet, so nothing else could close it after this failure.
        window.Dispose();
        throw;
    }
    return window;
}

Engine::SceneObject& UIComponent::PutOnCanvas(Engine::SceneObject& window) const {
    const auto* config = window.Get<Engine::CanvasConfig>();
    const auto* canvases = root->Get<Engine::ReferenceCollector>();
    // The template's config gives a name, and the collector on the root object maps that name to a
    // canvas. If either is absent, the window keeps its old parent and the call throws.
    auto* canvas = config && canvases ? canvases->Get<Engine::SceneObject>(config->CanvasName) : nullptr;
    if (!canvas) throw std::runtime_error("the template's CanvasName is missing or unknown");
    window.SetParent(canvas, Engine::Placement::KeepLocal);
    return *canvas;
}

UI* UIComponent::Get(std::string_view type) const {
    const auto found = uis.find(type);
    return found == uis.end() ? nullptr : found->second.Get();
}

bool UIComponent::IsShowing(std::string_view type) const {
    const UI* window = Get(type);
    // A hidden spinner is still found by Get, so the active state has to be checked too.
    return window && window->RootObject().IsActive();
}

void UIComponent::Remove(std::string_view type) {
    UI* const window = Get(type);
    if (!window) return;
    if (type == UIType::UIConnecting) {
        window->RootObject().SetActive(false);
        return;
    }
    // The entry goes first, so that code run by Dispose no longer finds the window. It is erased
    // through find, because the key is a string_view and the map holds strings.
    uis.erase(uis.find(type));
    window->Dispose();
}

void UIComponent::RemoveAll() {
    // The map is emptied before the loop, so windows that open or close others while being
    // disposed can't invalidate the iteration.
    for (const auto& [type, window] : std::exchange(uis, {})) {
        if (window) window->Dispose();
    }
}

std::vector<std::string> UIComponent::GetUITypeList() const {
    std::vector<std::string> types;
    // Lists the types in the map's sorted order, including a hidden spinner.
    for (const auto& [type, window] : uis) types.push_back(type);
    return types;
}

void UIComponent::Dispose() {
    if (IsDisposed()) return;
    Component::Dispose();
    RemoveAll();
    UiTypes.clear();
}

}  // namespace Model
