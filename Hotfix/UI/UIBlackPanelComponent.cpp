/*
 * Plays the show or hide clip on the window's animator, then runs the callback and, for
 * AtEnd::Closes, closes the window.
 */
#include "Hotfix/UI/UIBlackPanelComponent.h"

#include "Hotfix/UI/UIAnimatorComponent.h"
#include "Hotfix/UI/UIDefine.h"

namespace Hotfix {

void UIBlackPanelComponent::Play(Fade fade, std::function<void()> callback, AtEnd atEnd, float fSpeed) {
    const auto finished = [this, callback = std::move(callback), atEnd] {
        const Ref<UIBlackPanelComponent> self = this;
        if (callback) callback();
        if (self && atEnd == AtEnd::Closes) Close();
    };
    const std::string_view clip = fade == Fade::ToBlack ? ClipNameDefine::SHOW : ClipNameDefine::HIDE;
    UIAnimatorComponent& animator = mUI().AnimatorComponent();
    animator.Play(clip, finished, fSpeed);
    // Play drops its callback when the state is missing, so the ending is run here instead.
    if (!animator.IsHasState(clip)) finished();  // otherwise the screen would stay black
}

}  // namespace Hotfix
