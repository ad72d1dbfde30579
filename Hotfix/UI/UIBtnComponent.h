#pragma once

#include "Hotfix/UI/UI.h"

namespace Engine {
class Button;
}

namespace Hotfix {

enum class Press { Feedback, Plain };  // the button shrinks and grows under the finger, or not

// The buttons that a window has bound. Each is bound once, and all are released with the window.
class UIBtnComponent : public Component {
public:
    // A second action for the same object is dropped.
    void AddClick(Engine::SceneObject& obj, std::function<void()> action, Press press = Press::Feedback);
    void AddClick(Engine::Button& button, std::function<void()> action, Press press = Press::Feedback);
    // Forgets the object; what it was bound to stays.
    void RemoveClick(const Engine::SceneObject& obj);
    void Dispose() override;

private:
    std::vector<Engine::Handle<Engine::SceneObject>> btnsDic;
};

}  // namespace Hotfix
