/*
 * Shows and removes the two network windows in response to events. Begin and end events move a
 * shared counter up and down, and the spinner goes when an end event brings it to zero. The
 * reconnect event creates its window first and then stores the choice in it, for the button to
 * call.
 */
#include "Model/Net/ConnectionWindows.h"

#include "Engine/Animation/Tween.h"
#include "Engine/Ui/Button.h"
#include "Engine/Ui/Text.h"
#include "Model/Config/LanguageConfigComponent.h"
#include "Model/UI/UIComponent.h"

namespace Model {

void ConnectingBegin_Event::Run() {
    ++ConnectingHelper::ConnectingCount;
    UIComponent::Instance().Create(UIType::UIConnecting);
}

void ConnectingEnd_Event::Run() {
    // Stops at 0, so that an end without a begin can't leave -1 behind and cancel out the next
    // begin.
    ConnectingHelper::ConnectingCount = std::max(0, ConnectingHelper::ConnectingCount - 1);
    if (ConnectingHelper::ConnectingCount == 0) UIComponent::Instance().Remove(UIType::UIConnecting);
}

void ShowReconnectEvent::Run(std::function<void()> choice) {
    UIComponent::Instance().Create(UIType::UIReconnect).GetComponent<UIReconnectComponent>()->Cb =
        std::move(choice);
}

void UIConnectingComponent::Awake() {
    auto& image = GetParent<UI>()->Require<Engine::SceneObject>("Image");
    Engine::TweenRotation(image, {0, 0, 180}, 0.5f).SetLoops(-1, Engine::LoopType::Restart);
}

void UIReconnectComponent::Awake() {
    const UI& window = *GetParent<UI>();
    const auto& texts = LanguageConfigComponent::Instance();
    window.Require<Engine::Text>("contentText").SetText(texts.Get(LanguageKeyDefine::LOST_CONNECTION));
    window.Require<Engine::Text>("buttonText").SetText(texts.Get(LanguageKeyDefine::RECONNECT));
    window.Require<Engine::Button>("ReconnectBtn").onClick.Add([this] {
        // Taken out before the window that holds Cb is removed, because the call comes after that.
        // Another click would find Cb empty.
        const auto choice = std::exchange(Cb, nullptr);
        UIComponent::Instance().Remove(UIType::UIReconnect);
        if (choice) choice();
    });
}

}  // namespace Model
