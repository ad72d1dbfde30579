/*
 * Ties a scene object to its components and forms a tree of windows and their parts. The Parent
 * links lead up to the window, which holds the assets for all its parts; the list of children
 * leads down and is used for disposal. Helpers are created when they are first asked for.
 */
#include "Hotfix/UI/UI.h"

#include "Hotfix/Res/AtlasComponent.h"
#include "Hotfix/UI/AUIBaseComponent.h"
#include "Hotfix/UI/UIAnimatorComponent.h"
#include "Hotfix/UI/UIBtnComponent.h"

namespace Hotfix {
namespace {

// The arguments count only when the component is created; later calls ignore them.
template <class T, class... A>
T& GetOrAdd(UI& ui, A... arguments) {
    T* const found = ui.GetComponent<T>();
    return found ? *found : ui.AddComponent<T, A...>(std::move(arguments)...);
}

}  // namespace

void UI::Awake(Engine::SceneObject* object) { RootObject = object; }

void UI::Dispose() {
    if (IsDisposed()) return;
    AsyncToken.Cancel();
    // The list is emptied first, so that nothing called during the disposal can change it while
    // the loop runs. A part that was disposed elsewhere is null here.
    for (const Ref<UI>& child : std::exchange(children, {})) {
        if (child) child->Dispose();
    }
    // Dispose the components before the object: they may still use it.
    Entity::Dispose();
    if (RootObject) RootObject->Destroy();
}

void UI::SetActive(bool value) const {
    if (RootObject) RootObject->SetActive(value);
}

void UI::SetSiblingPosition(int position) const {
    if (RootObject) RootObject->SetSiblingIndex(position);
}

AUIBaseComponent& UI::AddUIComponent(const Framework::ComponentClass& type) {
    auto* const component = dynamic_cast<AUIBaseComponent*>(&AddComponent(type));
    if (!component) throw std::logic_error(std::string(type.name) + " is not derived from AUIBaseComponent");
    Adopt(*component);
    return *component;
}

// Keeps the one window or widget component that GetUIComponent returns; a second one is refused.
void UI::Adopt(AUIBaseComponent& component) {
    if (uiBaseComponent) {
        throw std::logic_error(std::string(component.Class().name) +
                               " needs an object of its own: this one has a " +
                               std::string(uiBaseComponent->Class().name));
    }
    uiBaseComponent = &component;
}

UI* UI::Window() {
    UI* ui = this;
    while (ui && !ui->IsRootUI) ui = ui->GetParent<UI>();
    return ui;
}

UIAssetComponent* UI::AssetComponent() {
    UI* const window = Window();
    return window ? &GetOrAdd<UIAssetComponent>(*window) : nullptr;
}

// The atlas helper belongs to the part, but the assets to its window. They are passed only on
// creation, so add a part to its window before the first use.
AtlasComponent& UI::AtlasComponent() { return GetOrAdd<Hotfix::AtlasComponent>(*this, AssetComponent()); }
UIAnimatorComponent& UI::AnimatorComponent() { return GetOrAdd<UIAnimatorComponent>(*this); }
UIBtnComponent& UI::BtnComponent() { return GetOrAdd<UIBtnComponent>(*this); }

void UI::Add(UI& child) {
    child.Parent = this;
    children.push_back(&child);
}

void UI::Remove(UI& child) {
    std::erase(children, Ref<UI>(&child));
    child.Dispose();
}

Engine::ReferenceCollector* UI::References() const {
    return RootObject ? RootObject->Get<Engine::ReferenceCollector>() : nullptr;
}

std::string UI::Missing(const std::vector<MissingPart>& parts) const {
    std::string line;
    // Two parts give, for example: the template has no Button 'ok', no Text 'title'.
    for (const auto& [key, type] : parts) {
        line += (line.empty() ? "the template has no " : ", no ") + std::string(type) + " '" +
                std::string(key) + "'";
    }
    // A window's name is logged anyway.
    return IsRootUI ? line : (RootObject ? RootObject->Name() : "a part without an object") + ": " + line;
}

}  // namespace Hotfix
