/*
 * Copies effect prefabs from the window's UIAssetComponent and puts them below a parent.
 * ShowEffect and ShowEffectAsync differ in how they get the prefab, then share Place, which gives
 * null if prefab or parent is missing. Replay keeps one copy in the caller's handle and restarts
 * it instead of creating more.
 */
#include "Hotfix/UI/UIEffectComponent.h"

#include "Engine/Scene/SceneGraph.h"
#include "Hotfix/Res/UIAssetComponent.h"
#include "Hotfix/UI/UIHelper.h"

namespace Hotfix {
namespace {

Engine::SceneObject* Place(const Engine::SceneObject* original, Engine::SceneObject* parent,
                           UIEffectComponent::Placed placed) {
    if (!original || !parent) return nullptr;
    Engine::SceneObject& effect = Engine::Instantiate(*original, parent);
    // Without a source, SetParent resets rotation and scale. It also sets the parent's layer and
    // activates the effect.
    UIHelper::SetParent(effect, *parent,
                        placed == UIEffectComponent::Placed::AsItsTemplate ? original : nullptr);
    return &effect;
}

}  // namespace

Engine::SceneObject* UIEffectComponent::ShowEffect(std::string_view effectName, Engine::SceneObject& parent,
                                                   Placed placed) {
    UIAssetComponent* const assets = static_cast<UI*>(Parent)->AssetComponent();
    return Place(assets ? assets->GetPrefab(std::string(effectName)) : nullptr, &parent, placed);
}

Engine::Task<Engine::SceneObject*> UIEffectComponent::ShowEffectAsync(
    std::string effectName, Engine::Handle<Engine::SceneObject> parent, Placed placed) {
    UIAssetComponent* const assets = static_cast<UI*>(Parent)->AssetComponent();
    if (!assets) co_return nullptr;
    const Engine::SceneObject* const original = co_await assets->GetPrefabAsync(std::move(effectName));
    // The parent is resolved only after the wait, since it may have been destroyed during the
    // load.
    co_return Place(original, parent.Get(), placed);
}

void UIEffectComponent::Replay(UI& ui, Engine::Handle<Engine::SceneObject>& effect,
                               std::string_view effectName, Engine::SceneObject& parent) {
    if (effect) {
        // Switching the object off and on is what restarts the effect. An empty handle leads to a
        // new copy below.
        effect->SetActive(false);
        effect->SetActive(true);
        return;
    }
    auto* const effects = ui.GetComponent<UIEffectComponent>();
    effect = (effects ? *effects : ui.AddComponent<UIEffectComponent>()).ShowEffect(effectName, parent);
}

}  // namespace Hotfix
