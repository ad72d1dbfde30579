/*
 * Fades graphics and gradients by setting their alpha each late frame. Play resets the timer and
 * enables the behaviour; OnLateFrame advances the timer, applies the alpha and, at the end,
 * disables the behaviour and reports completion. Visibility also depends on the local z, which
 * Play sets to 0 and a finished fade-out moves far away.
 */
#include "Model/UI/UiTweenAlpha.h"

#include "Engine/Scene/Fields.h"
#include "Engine/Ui/Graphic.h"
#include "Model/UI/FrameStep.h"
#include "Model/UI/Gradient.h"

namespace Model {
namespace {

constexpr float HiddenDepth = 9999999;

void SetDepth(Engine::Transform& transform, float z) {
    Engine::Vector3 position = transform.LocalPosition();
    position.z = z;
    transform.SetLocalPosition(position);
}

}  // namespace

void UiTweenAlpha::Describe(Engine::Fields& fields) {
    fields("bInvolveChild", bInvolveChild)("fTime", fTime);
}

void UiTweenAlpha::OnEnabled() {
    // Continue a fade that was started before the object was first active.
    if (!std::exchange(wasEnabled, true) && !bMove) SetEnabled(false);
}

void UiTweenAlpha::Play(bool forward, std::function<void()> playFinshCallback) {
    // The callback is dropped in this case and won't be called.
    if (!Owner().IsActiveInHierarchy()) return;
    bForward = forward;
    EvenetPlayFinsh = std::move(playFinshCallback);
    fTimerIndex = 0;
    bMove = true;
    Apply(forward ? 0 : 1);
    SetDepth(Owner().transform, 0);
    SetEnabled(true);
}

void UiTweenAlpha::Collect() {
    // Gathers the targets once, so graphics added to the object later aren't faded.
    if (std::exchange(collected, true)) return;
    const auto take = [this](Engine::Behaviour* behaviour) {
        if (auto* graphic = dynamic_cast<Engine::Graphic*>(behaviour))
            ltTweenGraphiceObj.emplace_back(graphic);
        if (auto* gradient = dynamic_cast<Gradient*>(behaviour)) ltTweenGradinet.emplace_back(gradient);
    };
    std::ranges::for_each(bInvolveChild ? Owner().GetAll<Engine::Behaviour>() : Owner().Behaviours(), take);
}

void UiTweenAlpha::Apply(float alpha) {
    for (const auto& graphic : ltTweenGraphiceObj) {
        if (graphic) graphic->SetColor(graphic->GetColor().WithAlpha(alpha));
    }
    for (const auto& gradient : ltTweenGradinet) {
        if (!gradient) continue;
        gradient->SetColors(gradient->topColor.WithAlpha(alpha), gradient->bottomColor.WithAlpha(alpha));
    }
}

void UiTweenAlpha::OnLateFrame() {
    if (!bMove) return;
    Collect();
    fTimerIndex = std::min(fTimerIndex + FrameSeconds, fTime);
    const bool ends = fTimerIndex >= fTime;
    // A time of 0 counts as complete, which avoids a division by zero and ends the fade in its
    // first frame. With fTime 2 and the timer at 0.5, alpha is 0.25 fading in and 0.75 fading out.
    const float progress = fTime > 0 ? fTimerIndex / fTime : 1;
    Apply(bForward ? progress : 1 - progress);
    if (!ends) return;
    SetEnabled(false);
    if (!bForward) SetDepth(Owner().transform, HiddenDepth);
    // Comes last, so the callback can call Play again without the new fade being disabled or its
    // callback lost.
    if (const auto finished = std::exchange(EvenetPlayFinsh, {})) finished();
}

}  // namespace Model
