/*
 * Asks the player a question in a window with two buttons. Awake connects the buttons once, and
 * Init then supplies the text and the two actions, which are looked up only at the click.
 * AskOrQuitAsync combines both and polls a flag until the player agrees.
 */
#include "Model/UI/UIConfirmComponent.h"

#include "Engine/Ui/Button.h"
#include "Engine/Ui/Text.h"
#include "Model/Core/Game.h"
#include "Model/Core/TimerComponent.h"

namespace Model {

Engine::Task<> UIConfirmComponent::AskOrQuitAsync(std::string content) {
    // Shared with the button's action, which the window may keep after this coroutine's frame is
    // gone.
    const auto agreed = std::make_shared<bool>(false);
    UIComponent::Instance()
        .Create(UIType::UIConfirmPackage)
        .GetComponent<UIConfirmComponent>()
        ->Init(
            content, [agreed] { *agreed = true; }, [] { Game::Quit(); });
    // Checks about 30 times a second. Cancelling doesn't set the flag, so the caller never
    // continues past this loop after a refusal.
    while (!*agreed) {
        co_await TimerComponent::Instance().WaitAsync(33);
    }
}

void UIConfirmComponent::Awake() {
    const auto bind = [this](std::string_view button, Action UIConfirmComponent::*answer) {
        GetParent<UI>()->Require<Engine::Button>(button).onClick.Add([this, answer] {
            // Works on a copy, so the action stays alive while it runs even if the member is
            // replaced. An empty action just closes the window.
            if (const Action action = this->*answer) action();
            UIComponent::Instance().Remove(UIType::UIConfirmPackage);
        });
    };
    bind("OKBtn", &UIConfirmComponent::ok);
    bind("cancelBtn", &UIConfirmComponent::cancel);
}

void UIConfirmComponent::Init(const std::string& content, Action newOk, Action newCancel) {
    GetParent<UI>()->Require<Engine::Text>("contentText").SetText(content);
    ok = std::move(newOk);
    cancel = std::move(newCancel);
}

}  // namespace Model
