#include <SDL.h>

#include "Engine/Ui/Input.h"

namespace Engine {
namespace {

std::optional<Key> KeyFor(SDL_Keycode code) {
    switch (code) {
        case SDLK_LEFT:
            return Key::Left;
        case SDLK_RIGHT:
            return Key::Right;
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

}  // namespace

// The window system also reports the first touch as a mouse.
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
        case SDL_TEXTINPUT:
            Type(event.text.text);
            break;
        case SDL_KEYDOWN:
            if (event.key.keysym.sym == SDLK_v && (event.key.keysym.mod & (KMOD_CTRL | KMOD_GUI))) {
                const std::unique_ptr<char, decltype(&SDL_free)> copied(SDL_GetClipboardText(), SDL_free);
                if (copied) Type(copied.get());
            } else if (const auto key = KeyFor(event.key.keysym.sym)) {
                Press(*key);
            }
            break;
    }
}

}  // namespace Engine
