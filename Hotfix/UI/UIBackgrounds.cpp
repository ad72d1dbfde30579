#include "Hotfix/UI/UIBackgrounds.h"

#include "Hotfix/UI/UIAnimatorComponent.h"
#include "Hotfix/UI/UIDefine.h"
#include "Model/UI/Gradient.h"

namespace Hotfix {

void UIBlackPanelComponent::Play(Fade fade, std::function<void()> callback, AtEnd atEnd, float fSpeed) {
    const auto finished = [this, callback = std::move(callback), atEnd] {
        const Ref<UIBlackPanelComponent> self = this;
        if (callback) callback();
        if (self && atEnd == AtEnd::Closes) Close();
    };
    mUI().AnimatorComponent().Play(fade == Fade::ToBlack ? ClipNameDefine::SHOW : ClipNameDefine::HIDE,
                                   finished, fSpeed);
}

void UIWindowBgComponent::SetWindow(Engine::Vector2 anchoredPosition, Engine::Vector2 sizeDelta) {
    window->transform.SetAnchoredPosition(anchoredPosition);
    window->transform.SetSizeDelta(sizeDelta);
}

void UIHalfBlackComponent::SetBlack(Engine::Graphic& graphic, bool isBlack) {
    const std::uint32_t key = graphic.InstanceId();
    if (isBlack) {
        if (!setColorDic.emplace(key, graphic.GetColor()).second) return;
        graphic.SetColor(HalfBlackColor);
    } else {
        const auto own = setColorDic.extract(key);
        if (own.empty()) return;
        graphic.SetColor(own.mapped());
    }
    auto* const gradient = dynamic_cast<Text*>(&graphic) ? graphic.Owner().Get<Gradient>() : nullptr;
    if (gradient) gradient->SetEnabled(!isBlack);
}

void UIHalfBlackComponent::SetBlack(const SceneObject& obj, bool isBlack) {
    if (auto* const graphic = obj.Get<Engine::Graphic>()) SetBlack(*graphic, isBlack);
}

void UIHalfBlackComponent::SetAllBlack(const SceneObject& obj, bool isBlack) {
    for (Engine::Graphic* graphic : obj.GetAll<Engine::Graphic>()) SetBlack(*graphic, isBlack);
}

}  // namespace Hotfix
