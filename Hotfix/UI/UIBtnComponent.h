#pragma once

#include "Hotfix/UI/UI.h"

namespace Engine {
class Button;
}

namespace Hotfix {

enum class Press { Feedback, Plain };  // whether the button shrinks while it is pressed

// Tracks the buttons that a window has bound. Each is bound once, and all are unbound with the window.
class UIBtnComponent : public Component {
public:
    // Does nothing if the object was bound before.
    void AddClick(Engine::SceneObject& obj, std::function<void()> action, Press press = Press::Feedback);
    void AddClick(Engine::Button& button, std::function<void()> action, Press press = Press::Feedback);
    // Removes the press feedback and stops tracking the object. Its action stays.
    void RemoveClick(const Engine::SceneObject& obj);
    void Dispose() override;

private:
    std::vector<Engine::Handle<Engine::SceneObject>> btnsDic;
};

}  // namespace Hotfix
