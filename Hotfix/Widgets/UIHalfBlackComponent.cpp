/*
 * Darkens a graphic by replacing its colour, and keeps the old colour under the graphic's id until
 * it is restored.
 */
#include "Hotfix/Widgets/UIHalfBlackComponent.h"

#include "Engine/Ui/Text.h"
#include "Model/UI/Gradient.h"

namespace Hotfix {

void UIHalfBlackComponent::SetBlack(Engine::Graphic& graphic, bool isBlack) {
    const std::uint32_t key = graphic.InstanceId();
    if (isBlack) {
        // `emplace` keeps an existing entry, so darkening twice doesn't save the dark colour as
        // the original.
        setColorDic.emplace(key, graphic.GetColor());
        graphic.SetColor(HalfBlackColor);
    } else {
        const auto own = setColorDic.extract(key);
        // Without a record, the graphic is not darkened now; its colour and gradient stay
        // untouched.
        if (own.empty()) return;
        graphic.SetColor(own.mapped());
    }
    auto* const gradient = dynamic_cast<Engine::Text*>(&graphic) ? graphic.Owner().Get<Gradient>() : nullptr;
    if (gradient) gradient->SetEnabled(!isBlack);
}

void UIHalfBlackComponent::SetBlack(const Engine::SceneObject& obj, bool isBlack) {
    if (auto* const graphic = obj.Get<Engine::Graphic>()) SetBlack(*graphic, isBlack);
}

void UIHalfBlackComponent::SetAllBlack(const Engine::SceneObject& obj, bool isBlack) {
    for (Engine::Graphic* graphic : obj.GetAll<Engine::Graphic>()) SetBlack(*graphic, isBlack);
}

}  // namespace Hotfix
