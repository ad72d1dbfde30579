#pragma once

#include "Engine/Ui/PointerHandler.h"

union SDL_Event;

namespace Engine {

class Application;
class SceneObject;

enum class Key {
    Left,
    Right,
    Up,
    Down,
    Home,
    End,
    Backspace,
    Delete,
    Enter,
    Escape,
    SelectAll,
    Copy,
    Cut,
    Paste
};
// Whether a key that moves the caret takes what is between along.
enum class Caret { Moves, Selects };

// What the player does: one pointer, which is the first touch or the left mouse button, and a keyboard. What
// is told here takes effect in the next frame, in this order. Window and tests tell it alike.
class Input {
public:
    explicit Input(Application& application);
    Input(const Input&) = delete;

    // Points are pixels of the screen from its bottom left corner.
    void Press(Vector2 point) { actions.push_back({Action::Press, point}); }
    void Move(Vector2 point) { actions.push_back({Action::Move, point}); }
    void Release(Vector2 point) { actions.push_back({Action::Release, point}); }
    // The wheel over the pointer's place: notches to the right and up.
    void Roll(Vector2 notches) { actions.push_back({Action::Roll, notches}); }
    void Type(std::string text) { actions.push_back({Action::Type, {}, std::move(text)}); }
    void Press(Key key, Caret caret = Caret::Moves) { actions.push_back({Action::Key, {}, {}, key, caret}); }
    // The text that an input method is still putting together, each time that it changes; empty at its end.
    void Compose(std::string text) { actions.push_back({Action::Compose, {}, std::move(text)}); }

    // Where the pointer is held down, or none.
    static std::optional<Vector2> Held();

    // Takes what concerns pointer and keyboard. `toScreen` turns points of the window into such of the
    // screen.
    void Take(const SDL_Event& event, const std::function<Vector2(Vector2)>& toScreen);

private:
    struct Action {
        enum Kind { Press, Move, Release, Roll, Type, Key, Compose } kind;
        Vector2 point;
        std::string text = {};
        Engine::Key key = {};
        Caret caret = {};
    };
    void Step();
    void Do(const Action& action);

    void PointerDown();
    void PointerMoved();
    void PointerUp();

    std::vector<Action> actions, current;

    bool down = false;
    bool over = false;  // the pressed object, or something below it
    bool dragging = false;
    PointerEvent event;
    Vector2 lastPosition;
    Handle<SceneObject> pressed;  // gets up, exit and click
    Handle<SceneObject> dragger;  // would take a drag, or has taken it
};

// The topmost object under a point of the screen whose graphic receives touches, or none.
SceneObject* ObjectAt(Vector2 point);

}  // namespace Engine
