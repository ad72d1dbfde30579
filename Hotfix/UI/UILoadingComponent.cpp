/*
 * Moves a loading bar towards a target made of scene and unit progress, which add up to 0.99 when
 * complete, so that the last step waits for Finish. Begin resets the state, and Update advances
 * the bar each frame. At 1 it calls the callback, fades in from black and closes the window.
 */
#include "Hotfix/UI/UILoadingComponent.h"

#include "Hotfix/Config/ConfigComponent.h"
#include "Hotfix/Config/LanguageHelper.h"
#include "Hotfix/Config/Rows/Social.h"
#include "Hotfix/Core/Game.h"
#include "Hotfix/Res/AudioComponent.h"
#include "Hotfix/UI/UIHelper.h"
#include "Model/Core/RandomHelper.h"
#include "Model/View/MapComponent.h"

namespace Hotfix {

float UILoadingHelper::UnitsPro() {
    // Before the total is known, the units count as 0 instead of dividing by zero.
    return TotalUnitCount == 0 ? 0 : static_cast<float>(LoadedUnitCount) / static_cast<float>(TotalUnitCount);
}

void UILoadingComponent::Awake() {
    const auto clickTips = [this] { RandomTips(); };
    OnClick("tipsButton", clickTips, Press::Plain);
}

void UILoadingComponent::Begin(std::function<void()> callback) {
    Callback = std::move(callback);
    value = process = proRate = 0;
    isFinishing = false;
    isLoading = true;
    slider->SetValue(0);
    RandomTips();
}

void UILoadingComponent::RandomTips() {
    const auto& tips = ConfigComponent::GetAll<loading_tips_proto>();
    if (tips.empty()) return;
    const int tip = Model::RandomHelper::RandomNumber(0, static_cast<int>(tips.size()));
    tipsText->SetText(LanguageHelper::Get(tips[static_cast<std::size_t>(tip)]->desc));
}

float UILoadingComponent::Process() {
    if (isFinishing) return 1;
    const float scene = Model::MapComponent::Instance().Process();
    // A complete scene and 10 of 40 units give 0.7 + 0.0725 = 0.7725. The maximum keeps the target
    // from falling.
    process = std::max(scene * 0.7f + UILoadingHelper::UnitsPro() * 0.29f, process);
    return process;
}

void UILoadingComponent::Update(int frameTime) {
    if (!isLoading) return;
    if (value >= 1) {
        // Cleared before the callback, so that a Begin inside it can be recognized afterwards. The
        // callback may also dispose the window, hence the reference.
        isLoading = false;
        const Ref<UILoadingComponent> self = this;
        if (const auto callback = std::exchange(Callback, nullptr)) callback();
        if (self && isLoading) return;  // the callback has started another load
        UIHelper::ShowBlackPanel(Fade::FromBlack);
        if (self) Close();
        return;
    }
    proRate += static_cast<float>(frameTime);
    // The share of the gap that is closed grows with time: half of it per frame at 250 ms, all of
    // it from 500 ms on.
    value = std::min(value + (Process() - value) * Engine::Clamp01(proRate / proDuration), 1.0f);
    slider->SetValue(value);
}

}  // namespace Hotfix
