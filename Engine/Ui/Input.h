#pragma once

#include <span>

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
    // Whether the last press took the keyboard from a text that was being written. Beside everything else
    // such a touch means no more than that.
    static bool EndedWriting();

    // Who taps twice means what he saw: the second tap gives nothing to what the first has brought under his
    // finger.
    static bool IsSecondTap(const SceneObject* target, Vector2 point);

    // A finger's place, from its first touch on; none when it lifts. The first one is the pointer, too.
    void Touch(std::int64_t finger, std::optional<Vector2> point) {
        actions.push_back(
            {point ? Action::Touch : Action::Lift, point.value_or(Vector2{}), {}, {}, {}, finger});
    }
    // Of this frame, in the order in which they came down. Where the game wants no more than one
    // (Device::multiTouch) there is no more.
    static std::span<const Vector2> Touches();
    // How far the wheel was rolled up in this frame: a tenth for each notch.
    static float Wheel();

    // Takes what concerns pointer and keyboard. `toScreen` turns points of the window into such of the
    // screen.
    void Take(const SDL_Event& event, const std::function<Vector2(Vector2)>& toScreen);

private:
    struct Action {
        enum Kind { Press, Move, Release, Roll, Type, Key, Compose, Touch, Lift } kind;
        Vector2 point;
        std::string text = {};
        Engine::Key key = {};
        Caret caret = {};
        std::int64_t finger = 0;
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

// The objects under a point of the screen whose graphics receive touches, from front to back over all
// canvases.
std::vector<SceneObject*> ObjectsAt(Vector2 point);
// The first of them, or none.
SceneObject* ObjectAt(Vector2 point);
// Who gets a press of that object: itself or the nearest above, or none.
SceneObject* PressTarget(SceneObject* touched);

// Tells this object, and nobody above it, that it was touched there: down, up or click.
void Deliver(SceneObject& object, PointerKind kind, Vector2 point);

}  // namespace Engine
