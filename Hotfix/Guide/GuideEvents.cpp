/*
 * Connects guides with the rest of the client in both directions. Window events become text keys
 * that may pass the current node, and the events that nodes raise become calls on windows, buttons
 * and the overlay. Values arrive as texts by position and are converted here. Without a guide
 * component or an overlay, the handlers that need one do nothing.
 */
#include "Hotfix/Guide/GuideEvents.h"

#include <charconv>

#include "Hotfix/Adventure/Windows/UIRoleTeamComponent.h"
#include "Hotfix/Core/GameDefine.h"
#include "Hotfix/Core/Helpers.h"
#include "Hotfix/Guide/GuideComponent.h"
#include "Hotfix/Guide/Windows/UIGuideComponent.h"
#include "Hotfix/Net/TimeHelper.h"
#include "Hotfix/UI/UIComponent.h"
#include "Model/Core/TimerComponent.h"

namespace Hotfix {
namespace {

using Texts = std::vector<std::string>;

void Pass(const Texts& event) {
    if (auto* const guide = GuideComponent::InstanceOrNone()) guide->CheckNodeTriggerByEvent(event);
}

UIGuideComponent* Overlay() {
    const auto* const guide = GuideComponent::InstanceOrNone();
    return guide ? guide->Overlay() : nullptr;
}

// Waits for a frame: the window still exists during this event, but the next node may reopen it.
Engine::Task<> PassOnceGone(Ref<GuideComponent> guide, std::string window) {
    // The step is noted before the wait. If a tap moves the guide from step 7 to 8 during that
    // frame, the late event is ignored and can't pass node 8. The Ref is tested first, as the
    // component may be gone by then.
    const int step = guide->Step();
    co_await TimeHelper::Timer().WaitAsync(GameDefine::FRAME_TIME_MS);
    if (guide && guide->IsAt(step)) guide->CheckNodeTriggerByEvent({window + "HideComplete"});
}

// Returns "" if the table has too few values.
std::string At(const Texts& values, std::size_t place) { return place < values.size() ? values[place] : ""; }

}  // namespace

void GuideEvent::Run(Texts event) { Pass(event); }
// Keys join the window's name and a suffix: "UIRoleTeam" gives "UIRoleTeamShowComplete".
void GuideEvent_UIShow::Run(std::string window) { Pass({window + "ShowComplete"}); }
void GuideEvent_UIAsyncLoad::Run(std::string window) { Pass({window + "AsyncloadComplete"}); }
void GuideEvent_UIShowAnimOver::Run(std::string window) { Pass({window + "ShowAnimComplete"}); }
void GuideEvent_UIHide::Run(std::string window) {
    auto* const guide = GuideComponent::InstanceOrNone();
    // Without a running guide no node can be waiting, so no timer is started.
    if (guide && guide->IsGuiding()) PassOnceGone(guide, std::move(window)).Forget();
}

void GuideShowUI::Run(Texts values) {
    WindowData data;
    // The first value names the window; the others become its data.
    for (std::size_t i = 1; i < values.size(); ++i) {
        const std::string& text = values[i];
        int number = 0;
        const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), number);
        // The whole text has to be a number: "12" is added as an int, while "12a", "+5" and
        // numbers too large for an int stay text.
        if (error == std::errc{} && end == text.data() + text.size()) {
            data.Add(number);
        } else {
            data.Add(text);
        }
    }
    UIComponent::Instance().Open(At(values, 0), data);
}

void GuideInteractable::Run(Texts values) {
    if (auto* const guide = GuideComponent::InstanceOrNone()) guide->SetButtonInteractiveState(true, values);
}

void GuideUnteractable::Run(Texts values) {
    if (auto* const guide = GuideComponent::InstanceOrNone()) guide->SetButtonInteractiveState(false, values);
}

void GuideChangeTeamPosition::Run(Texts values) {
    // Has an effect only while the team window can be found.
    if (auto* const team = UIComponent::Instance().Get<UIRoleTeamComponent>("UIRoleTeam"))
        team->StartGuide(StringHelper::ToInt(At(values, 0)), StringHelper::ToInt(At(values, 1)));
}

void GuideCreateUIEffectTypeDefault::Run(Texts values) {
    if (auto* const overlay = Overlay())
        overlay->CreateUIEffectTypeDefault(At(values, 0), At(values, 1), At(values, 2));
}

void GuideCreateUIEffectTypeS2E::Run(Texts values) {
    if (auto* const overlay = Overlay())
        overlay->CreateUIEffectTypeS2E(At(values, 0), At(values, 1), At(values, 2), At(values, 3),
                                       StringHelper::ToInt(At(values, 4)));
}

void GuideCreatureUIEffectTypeBubble::Run(Texts values) {
    if (auto* const overlay = Overlay())
        overlay->GuideCreatureUIEffectTypeBubble(At(values, 0), At(values, 1), At(values, 2), At(values, 3));
}

void GuideDeleteUIEffect::Run(Texts values) {
    if (auto* const overlay = Overlay()) overlay->DeleteUIEffect(At(values, 0));
}

}  // namespace Hotfix
