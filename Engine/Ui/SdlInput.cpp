/*
 * Translates SDL events into calls of Input. Mouse and finger positions are first brought to
 * window coordinates, then through `toScreen`. A key press can arrive twice, as a key and as text,
 * so Take handles editing keys through KeyFor and remembers in `ignoresText` whether the text that
 * follows belongs to a shortcut. This relies on SDL sending the key press before its text.
 */
#include <SDL.h>

#include "Engine/Ui/Input.h"

namespace Engine {
namespace {

// AltGr, the right Alt key, makes no shortcuts: it types characters, also together with Ctrl.
bool IsHeld(int modifiers, const SDL_Keysym& pressed) {
    // Windows reports AltGr as left Ctrl with right Alt. Without the second test, typing a
    // character with AltGr would count as a Ctrl shortcut and its text would be lost.
    return (pressed.mod & modifiers) && !(pressed.mod & (KMOD_RALT | KMOD_MODE));
}

bool IsShortcut(const SDL_Keysym& pressed) {
    // The scancodes of the modifier keys are contiguous. Pressing Ctrl alone is no shortcut yet.
    const bool isModifier = pressed.scancode >= SDL_SCANCODE_LCTRL && pressed.scancode <= SDL_SCANCODE_RGUI;
    return !isModifier && IsHeld(KMOD_CTRL | KMOD_GUI | KMOD_LALT, pressed);
}

std::optional<Key> KeyFor(const SDL_Keysym& pressed) {
    // Ctrl and the GUI key, which is Cmd on a Mac, are equivalent here. Keys without a case in
    // this switch go on to the next one, so Ctrl+Home still acts as Home.
    if (IsHeld(KMOD_CTRL | KMOD_GUI, pressed)) {
        switch (pressed.sym) {
            case SDLK_a:
                return Key::SelectAll;
            case SDLK_c:
                return Key::Copy;
            case SDLK_x:
                return Key::Cut;
            case SDLK_v:
                return Key::Paste;
            case SDLK_LEFT:
                return Key::WordLeft;
            case SDLK_RIGHT:
                return Key::WordRight;
            case SDLK_BACKSPACE:
                return Key::BackspaceWord;
            case SDLK_DELETE:
                return Key::DeleteWord;
        }
    }
    switch (pressed.sym) {
        case SDLK_LEFT:
            return Key::Left;
        case SDLK_RIGHT:
            return Key::Right;
        case SDLK_UP:
            return Key::Up;
        case SDLK_DOWN:
            return Key::Down;
        case SDLK_HOME:
            return Key::Home;
        case SDLK_END:
            return Key::End;
        case SDLK_BACKSPACE:
            return Key::Backspace;
        case SDLK_DELETE:
            return Key::Delete;
        case SDLK_RETURN:
        case SDLK_KP_ENTER:
            return Key::Enter;
        case SDLK_ESCAPE:
            return Key::Escape;
        default:
            return std::nullopt;
    }
}

Vector2 Point(int x, int y) { return {static_cast<float>(x), static_cast<float>(y)}; }

// Touch positions are fractions of the window's size.
Vector2 Point(const SDL_TouchFingerEvent& finger) {
    int width = 0, height = 0;
    // If the window no longer exists, the size stays 0 and the point is (0, 0). Otherwise 0.5 of a
    // width of 800 gives 400.
    if (SDL_Window* window = SDL_GetWindowFromID(finger.windowID)) SDL_GetWindowSize(window, &width, &height);
    return Point(width, height) * Vector2{finger.x, finger.y};
}

}  // namespace

// SDL also reports the first touch as a mouse.
void Input::Take(const SDL_Event& event, const std::function<Vector2(Vector2)>& toScreen) {
    switch (event.type) {
        case SDL_MOUSEBUTTONDOWN:
            if (event.button.button == SDL_BUTTON_LEFT)
                Press(toScreen(Point(event.button.x, event.button.y)));
            break;
        case SDL_MOUSEBUTTONUP:
            if (event.button.button == SDL_BUTTON_LEFT)
                Release(toScreen(Point(event.button.x, event.button.y)));
            break;
        case SDL_MOUSEMOTION:
            Move(toScreen(Point(event.motion.x, event.motion.y)));
            break;
        case SDL_FINGERDOWN:
        case SDL_FINGERMOTION:
            // Down and motion need no distinction: the finger's id tells a new touch from a known
            // one, and a missing position ends it.
            Touch(event.tfinger.fingerId, toScreen(Point(event.tfinger)));
            break;
        case SDL_FINGERUP:
            Touch(event.tfinger.fingerId, std::nullopt);
            break;
        case SDL_MOUSEWHEEL:
            Roll({event.wheel.preciseX, event.wheel.preciseY});
            break;
        case SDL_TEXTINPUT:
            if (!ignoresText) Type(event.text.text);
            break;
        case SDL_TEXTEDITING:
            Compose(event.edit.text);
            break;
        case SDL_TEXTEDITING_EXT:  // for long texts; we have to free it
            Compose(event.editExt.text);
            SDL_free(event.editExt.text);
            break;
        case SDL_KEYUP:
            // Releasing any key lets text through again, also text that comes without a key press,
            // as from an input method.
            ignoresText = false;
            break;
        case SDL_KEYDOWN:
            // Set anew by each key press, so a normal key typed after a shortcut isn't suppressed
            // even if no key was released in between.
            ignoresText = IsShortcut(event.key.keysym);
            if (const auto key = KeyFor(event.key.keysym)) {
                Press(*key, event.key.keysym.mod & KMOD_SHIFT ? Caret::Selects : Caret::Moves);
            }
            break;
    }
}

}  // namespace Engine
