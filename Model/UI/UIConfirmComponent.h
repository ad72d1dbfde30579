#pragma once

#include "Engine/Async/Task.h"
#include "Model/UI/UIComponent.h"

namespace Model {

// The host's confirmation dialog. Both of its buttons close it.
class UIConfirmComponent : public Component {
public:
    using Action = std::function<void()>;

    // Waits until the player agrees. If he doesn't, the application quits.
    static Engine::Task<> AskOrQuitAsync(std::string content);

    void Awake();
    void Init(const std::string& content, Action ok, Action cancel);

private:
    Action ok, cancel;
};

}  // namespace Model
