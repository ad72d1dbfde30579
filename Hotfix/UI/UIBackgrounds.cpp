/*
 * Plays the fade clip of the black panel, ending with the callback and an optional close, and fits
 * the window frame to a given position and size.
 */
#include "Hotfix/UI/UIBackgrounds.h"

#include "Hotfix/UI/UIAnimatorComponent.h"
#include "Hotfix/UI/UIDefine.h"

namespace Hotfix {

void UIBlackPanelComponent::Play(Fade fade, std::function<void()> callback, AtEnd atEnd, float fSpeed) {
    const auto finished = [this, callback = std::move(callback), atEnd] {
        // The callback may dispose this component, so the Ref tells afterwards whether Close can
        // still run.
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

}  // namespace Hotfix
