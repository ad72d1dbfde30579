/*
 * Binds click actions to scene objects and removes them again, adding the Button, and for the
 * animated look an Animator, where the object has none.
 */
#include "Hotfix/UI/BtnHelper.h"

#include "Engine/Animation/Animator.h"
#include "Hotfix/Res/AssetNames.h"
#include "Hotfix/Res/ResComponent.h"

namespace Hotfix {

void BtnHelper::AddClick(Engine::SceneObject& go, std::function<void()> action, Look look) {
    auto& button = go.GetOrAdd<Engine::Button>();
    button.transition = look == Look::Animated ? Engine::Transition::Animation : Engine::Transition::None;
    if (look == Look::Animated) {
        auto& animator = go.GetOrAdd<Engine::Animator>();
        // This bundle is never unloaded.
        auto& resources = ResComponent::Instance();
        // If the bundle can't be loaded, the controller isn't set, but the click below is bound
        // all the same.
        if (resources.LoadBundle(BundleNameDefine::UIANIMATIONS)) {
            animator.SetController(resources.GetAsset<Engine::AnimatorController>(
                BundleNameDefine::UIANIMATIONS, "ButtonAnimation"));
        }
    }
    // Added to the actions already there: binding twice runs both on one click, so call
    // RemoveClick first to replace one.
    button.onClick.Add(std::move(action));
}

void BtnHelper::RemoveClick(const Engine::SceneObject& go) {
    if (auto* button = go.Get<Engine::Button>()) button->onClick.RemoveAll();
}

}  // namespace Hotfix
