#pragma once

#include "Engine/Core/Application.h"
#include "Engine/Ui/Input.h"

// The player's finger and keyboard. Each call runs one or more frames of the client. Objects are touched in
// the middle of their rectangle; if something else covers them there, it gets the touch, as for a player.
class Finger {
public:
    Finger(Engine::Application& app, Engine::Input& input) : app(app), input(input) {}

    void Press(Engine::Vector2 point);
    void Press(const Engine::SceneObject& object) { Press(Middle(object)); }
    void Move(Engine::Vector2 way);
    void Release();
    void Click(Engine::Vector2 point);
    void Click(const Engine::SceneObject& object) { Click(Middle(object)); }
    // Moves evenly over this many frames, then releases.
    void Drag(Engine::Vector2 from, Engine::Vector2 to, int frames = 5);
    void Drag(const Engine::SceneObject& object, Engine::Vector2 way, int frames = 5) {
        Drag(Middle(object), Middle(object) + way, frames);
    }
    void Type(std::string text);
    void Compose(std::string unfinished);
    void Press(Engine::Key key, Engine::Caret caret = Engine::Caret::Moves);

    // Returns the middle of an object in screen pixels.
    static Engine::Vector2 Middle(const Engine::SceneObject& object);

private:
    Engine::Application& app;
    Engine::Input& input;
    Engine::Vector2 place;
};
