/*
 * Binds click actions to objects and records a handle to each in btnsDic, which blocks a second
 * binding and tells Dispose what to unbind.
 */
#include "Hotfix/UI/UIBtnComponent.h"

#include "Hotfix/UI/BtnHelper.h"
#include "Model/UI/BtnTweenComponent.h"

namespace Hotfix {

void UIBtnComponent::AddClick(Engine::SceneObject& obj, std::function<void()> action, Press press) {
    if (std::ranges::find(btnsDic, Engine::Handle(&obj)) != btnsDic.end()) return;
    auto& button = obj.GetOrAdd<Engine::Button>();
    if (action) button.onClick.Add(std::move(action));
    if (press == Press::Feedback) {
        // The tween component supplies the feedback, so the button's own transition is turned off.
        button.transition = Engine::Transition::None;
        obj.GetOrAdd<Model::BtnTweenComponent>();
    }
    btnsDic.push_back(&obj);
}

void UIBtnComponent::AddClick(Engine::Button& button, std::function<void()> action, Press press) {
    AddClick(button.Owner(), std::move(action), press);
}

void UIBtnComponent::RemoveClick(const Engine::SceneObject& obj) {
    const auto found = std::ranges::find_if(btnsDic, [&](const auto& each) { return each.Get() == &obj; });
    if (found == btnsDic.end()) return;
    if (auto* feedback = obj.Get<Model::BtnTweenComponent>()) feedback->Destroy();
    btnsDic.erase(found);
}

void UIBtnComponent::Dispose() {
    if (IsDisposed()) return;
    Component::Dispose();
    // The list is emptied before the loop, so a RemoveClick on this component during it finds
    // nothing to erase. Handles whose object is gone are skipped.
    for (const auto& object : std::exchange(btnsDic, {})) {
        if (object) BtnHelper::RemoveClick(*object);
    }
}

}  // namespace Hotfix
