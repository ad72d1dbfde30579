#pragma once

#include "Engine/Async/Task.h"
#include "Model/UI/UIComponent.h"

namespace Model {

// The host's question box: a text, and a button for yes and one for no. It closes with either.
class UIConfirmComponent : public Component {
public:
    using Action = std::function<void()>;

    // Goes on when the player has agreed; who doesn't leaves the game.
    static Engine::Task<> AskOrQuitAsync(std::string content);

    void Awake();
    void Init(const std::string& content, Action ok, Action cancel);

private:
    Action ok, cancel;
};

}  // namespace Model
