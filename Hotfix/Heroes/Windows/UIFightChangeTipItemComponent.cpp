/*
 * Shows a change of fight power, fades in once and hides after a quiet period. Changes that arrive
 * while it is visible replace the text and postpone the hiding.
 */
#include "Hotfix/Heroes/Windows/UIFightChangeTipItemComponent.h"

#include "Hotfix/Net/TimeHelper.h"
#include "Hotfix/Res/AssetNames.h"
#include "Hotfix/UI/ColorHelper.h"
#include "Hotfix/UI/UIEffectComponent.h"
#include "Model/Core/TimerComponent.h"

namespace Hotfix {
namespace {

constexpr float fadeSeconds = 1;
constexpr int visibleTime = 2000;  // ms

}  // namespace

void UIFightChangeTipItemComponent::Show(std::int64_t deltaFight) {
    const State newState = deltaFight >= 1 ? State::Gain : State::Loss;
    if (newState != state) ShowState(newState);
    fightText->SetText((newState == State::Gain ? "+" : "") + std::to_string(deltaFight));
    ++changes;
    if (!std::exchange(isShowing, true)) {
        // No wait is started while the fade runs, because its end starts one.
        alphaGroup->alpha = 0;
        fade = Engine::TweenAlpha(*alphaGroup, 1, fadeSeconds).OnComplete([this] { HideLater().Forget(); });
    } else if (!fade.IsRunning()) {
        HideLater().Forget();
    }
}

void UIFightChangeTipItemComponent::ShowState(State newState) {
    state = newState;
    fightText->SetColor(state == State::Gain ? ColorHelper::Green : ColorHelper::Red);
    if (state != State::Gain) return;
    UIEffectComponent::Replay(mUI(), frameEffect, UIEffectNameDefine::UI_EFFECT_ROLEVIEW_FIGHTCHANGE,
                              *effectNode);
}

Engine::Task<> UIFightChangeTipItemComponent::HideLater() {
    const int change = changes;
    co_await TimeHelper::Timer().WaitAsync(visibleTime, Lifetime());
    // A newer change has its own wait. With changes at 0 s and 2 s, the first wait ends at 3 s and
    // does nothing, and the second hides at 4 s.
    if (change != changes) co_return;
    alphaGroup->alpha = 0;
    isShowing = false;
}

}  // namespace Hotfix
