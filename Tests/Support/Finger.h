#pragma once

#include "Engine/Core/Application.h"
#include "Engine/Ui/Input.h"

// The player's finger and keyboard. Each call is a frame of the client, or some. Objects are touched in the
// middle of their rectangle, and through whatever covers them: what gets the touch is what a player would
// hit.
class Finger {
public:
    Finger(Engine::Application& app, Engine::Input& input) : app(app), input(input) {}

    void Press(Engine::Vector2 point);
    void Press(const Engine::SceneObject& object) { Press(Middle(object)); }
    void Move(Engine::Vector2 way);
    void Release();
    void Click(Engine::Vector2 point);
    void Click(const Engine::SceneObject& object) { Click(Middle(object)); }
    // Evenly over so many frames, then let go.
    void Drag(Engine::Vector2 from, Engine::Vector2 to, int frames = 5);
    void Drag(const Engine::SceneObject& object, Engine::Vector2 way, int frames = 5) {
        Drag(Middle(object), Middle(object) + way, frames);
    }
    void Type(std::string text);
    void Compose(std::string unfinished);
    void Press(Engine::Key key, Engine::Caret caret = Engine::Caret::Moves);

    // In pixels of the screen.
    static Engine::Vector2 Middle(const Engine::SceneObject& object);

private:
    Engine::Application& app;
    Engine::Input& input;
    Engine::Vector2 place;
};
