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
    WordLeft,
    WordRight,
    Home,
    End,
    Backspace,
    Delete,
    BackspaceWord,
    DeleteWord,
    Enter,
    Escape,
    SelectAll,
    Copy,
    Cut,
    Paste
};
// Whether moving the caret extends the selection (Shift is held).
enum class Caret { Moves, Selects };

// The player's input: a keyboard and one pointer, which is the first touch or the left mouse button. Events
// take effect in the next frame, in the order of the calls. The window and the tests use the same functions.
class Input {
public:
    explicit Input(Application& application);
    Input(const Input&) = delete;

    // Points are in screen pixels from the bottom left corner.
    void Press(Vector2 point) { actions.push_back({Action::Press, point}); }
    void Move(Vector2 point) { actions.push_back({Action::Move, point}); }
    void Release(Vector2 point) { actions.push_back({Action::Release, point}); }
    // Turns the mouse wheel at the pointer's position, in notches to the right and up.
    void Roll(Vector2 notches) { actions.push_back({Action::Roll, notches}); }
    void Type(std::string text) { actions.push_back({Action::Type, {}, std::move(text)}); }
    void Press(Key key, Caret caret = Caret::Moves) { actions.push_back({Action::Key, {}, {}, key, caret}); }
    // Sets the text that an input method (IME) is composing. Call it after each change; "" ends it.
    void Compose(std::string text) { actions.push_back({Action::Compose, {}, std::move(text)}); }

    // Returns the pointer's position while it is pressed, or std::nullopt.
    static std::optional<Vector2> Held();
    // Returns true if the last press took the focus from a text input. If the press hit nothing else, it
    // should have no other effect.
    static bool EndedWriting();

    // Returns true for the second tap of a double tap if the first one has opened something else under the
    // finger. Such a tap must be ignored.
    static bool IsSecondTap(const SceneObject* target, Vector2 point);
    // Call this when the last tap takes effect only now, after a reply. A tap soon afterwards is its second one.
    static void TapTakesEffect();

    // Moves a finger, or lifts it if there is no point. Report the first finger as the pointer, too.
    void Touch(std::int64_t finger, std::optional<Vector2> point) {
        actions.push_back(
            {point ? Action::Touch : Action::Lift, point.value_or(Vector2{}), {}, {}, {}, finger});
    }
    // Returns the touches of this frame in the order in which they began. At most one if Device::multiTouch
    // is off.
    static std::span<const Vector2> Touches();
    // Returns how far the wheel was turned up in this frame: 0.1 per notch.
    static float Wheel();

    // Handles pointer and keyboard events of the window system. `toScreen` converts points from window to
    // screen coordinates.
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
    bool ignoresText = false;  // a shortcut is held: SDL also reports its letter as typed

    bool down = false;
    bool over = false;  // the pointer is over the pressed object, or over something below it
    bool dragging = false;
    PointerEvent event;
    Vector2 lastPosition;
    Handle<SceneObject> pressed;  // receives up, exit and click
    Handle<SceneObject> dragger;  // receives the drag, if the press becomes one
};

// Returns the objects at this point whose graphics receive touches, from front to back across all canvases.
std::vector<SceneObject*> ObjectsAt(Vector2 point);
// Returns the first of them, or null.
SceneObject* ObjectAt(Vector2 point);
// Returns the object that handles a press on `touched`: itself, its nearest ancestor that does, or null.
SceneObject* PressTarget(SceneObject* touched);

// Sends a down, up or click event to this object, but not to its ancestors.
void Deliver(SceneObject& object, PointerKind kind, Vector2 point);

}  // namespace Engine
