/*
 * Checks how events of the window system reach controls and the application. Some tests push
 * events into SDL's queue, which the display handles during the next step. The test of the
 * shortcuts hands them to the input directly and needs no display. In both cases the effects are
 * read only after a step.
 */
#include <SDL.h>

#include "Engine/Render/Display.h"
#include "Engine/Ui/Button.h"
#include "Engine/Ui/TextInput.h"
#include "Tests/Engine/UiTest.h"

using namespace Engine;

namespace {

// Pushes a mouse event of the window system.
void Mouse(std::uint32_t type, int x, int y) {
    SDL_Event event{};
    event.type = type;
    // SDL_Event is a union, so only the member that belongs to the type may be filled.
    if (type == SDL_MOUSEMOTION) {
        event.motion.x = x;
        event.motion.y = y;
    } else {
        event.button.button = SDL_BUTTON_LEFT;
        event.button.x = x;
        event.button.y = y;
    }
    SDL_PushEvent(&event);
}

// Sends only the press, without a release or the text that a real key would produce.
void PressKey(SDL_Keycode code, SDL_Keymod modifiers = KMOD_NONE) {
    SDL_Event event{};
    event.type = SDL_KEYDOWN;
    event.key.keysym.sym = code;
    event.key.keysym.mod = modifiers;
    SDL_PushEvent(&event);
}

}  // namespace

TEST_F(UiTest, InputReachesTheControlsAtAnyWindowSize) {
    Display display(app, Display::Kind::Offscreen);
    // Mouse positions come in window pixels, and the display converts them to the coordinates of
    // the picture.
    display.onEvent = [&](const SDL_Event& event) {
        input.Take(event, [&](Vector2 point) { return display.ToScreen(point); });
    };
    // 40 × 40 at the top right corner of the picture.
    SceneObject& corner = TouchArea("corner", canvas, {40, 40}, {355, 647});
    auto& text = corner.Add<TextInput>();
    int clicks = 0;
    corner.Add<Button>().onClick.Add([&] { ++clicks; });
    app.Step();

    // In a wide window, the picture is centred and half as large.
    SDL_SetWindowSize(SDL_GL_GetCurrentWindow(), 1000, 667);
    // The centre of the control plus half its size gives the corner (375, 667), so the picture is
    // 750 × 1334. At a height of 667 it shrinks to half and is 375 wide around x = 500. The
    // control then covers about 20 × 20 pixels left of `right`.
    const int right = 500 + 375 / 2;
    // The first two points lie inside the control. The third is beside the picture and the fourth
    // left of the control, so two clicks are expected. Moving by one pixel doesn't spoil a click.
    for (const auto& [x, y] : {std::pair{right - 3, 3}, {right - 17, 17}, {right + 3, 3}, {right - 23, 3}}) {
        Mouse(SDL_MOUSEBUTTONDOWN, x, y);
        Mouse(SDL_MOUSEMOTION, x, y + 1);
        Mouse(SDL_MOUSEBUTTONUP, x, y);
        // The click has just focused the text input, so the events queued behind it in the same
        // frame reach it. Backspace removes the "!" again.
        if (x == right - 17) {
            SDL_Event typed{};
            typed.type = SDL_TEXTINPUT;
            SDL_strlcpy(typed.text.text, "勇士!", sizeof typed.text.text);
            SDL_PushEvent(&typed);
            PressKey(SDLK_BACKSPACE);
            // Text that is still being composed is shown, but isn't part of the text.
            SDL_Event unfinished{};
            unfinished.type = SDL_TEXTEDITING_EXT;
            // The receiver of this event frees the text with SDL_free, so it must come from SDL's
            // allocator.
            unfinished.editExt.text = SDL_strdup("men");
            SDL_PushEvent(&unfinished);
        }
        app.Step();
    }
    EXPECT_EQ(clicks, 2);
    EXPECT_EQ(text.GetText(), "勇士");
}

TEST_F(UiTest, ShortcutsEditByWordsAndTypeNothing) {
    auto& field = SceneObject::Create("input", &canvas).Add<TextInput>();
    // Sends what a keyboard would: press, text if the key types any, release, and then a frame. No
    // event has a position, so the conversion function stays empty.
    const auto press = [&](SDL_Keycode code, int modifiers, const char* typed = "") {
        SDL_Event event{};
        event.type = SDL_KEYDOWN;
        event.key.keysym.sym = code;
        event.key.keysym.mod = static_cast<std::uint16_t>(modifiers);
        input.Take(event, {});
        event.type = SDL_TEXTINPUT;
        SDL_strlcpy(event.text.text, typed, sizeof event.text.text);
        if (*typed) input.Take(event, {});
        event.type = SDL_KEYUP;
        input.Take(event, {});
        app.Step();
    };
    struct Case {
        const char* text;
        SDL_Keycode key;
        int modifiers;
        const char* left;  // of the text, after "|" has replaced the selection or was typed at the caret
    };
    field.Focus();
    for (const auto& [text, key, modifiers, left] : {
             Case{"one, two  ", SDLK_LEFT, KMOD_LCTRL, "one, |two  "},
             {"one, two", SDLK_LEFT, KMOD_RCTRL | KMOD_LSHIFT, "one, |"},
             {"one, two!", SDLK_BACKSPACE, KMOD_LCTRL, "one, |"},
             {"去VIP商店，买英雄。", SDLK_BACKSPACE, KMOD_LCTRL, "去VIP商店，|"},
             {"去VIP商店", SDLK_BACKSPACE, KMOD_LCTRL, "去VIP|"},
             {"", SDLK_BACKSPACE, KMOD_LCTRL, "|"},
         }) {
        field.SetText(text);
        press(key, modifiers);
        // The typed "|" makes the caret or the selection visible in the text. In "one, two  ",
        // Ctrl+Left skips the spaces at the end and stops before "two"; with Shift, the word is
        // selected and gets replaced. A change between Chinese and Latin letters also ends a word.
        press(SDLK_BACKSLASH, KMOD_LSHIFT, "|");
        EXPECT_EQ(field.GetText(), left);
    }
    field.SetText("one, two 😀 three");
    press(SDLK_HOME, 0);
    // Stops behind "one", not before "two", so the deletion takes ", two" and leaves the space
    // before the emoji.
    press(SDLK_RIGHT, KMOD_LCTRL);
    press(SDLK_DELETE, KMOD_LCTRL);
    EXPECT_EQ(field.GetText(), "one 😀 three");

    field.SetText("");
    // Alt or Ctrl alone suppresses the text of a key. The right Alt key must not, with or without
    // Ctrl, since many layouts need it for characters.
    press(SDLK_x, KMOD_LALT, "x");
    press(SDLK_1, KMOD_LCTRL, "1");
    press(SDLK_q, KMOD_RALT, "@");  // AltGr, also as Windows reports it
    press(SDLK_a, KMOD_RALT | KMOD_LCTRL, "ą");
    press(SDLK_x, 0, "x");
    EXPECT_EQ(field.GetText(), "@ąx");
}

TEST_F(UiTest, MinimizingPausesAndClosingQuits) {
    struct Listener : Behaviour {
        std::string heard;
        void OnPause(bool paused) override { heard += paused ? "pause " : "resume "; }
        void OnQuit() override { heard += "quit "; }
    };
    Display display(app, Display::Kind::Offscreen);
    auto& listener = SceneObject::Create("listener").Add<Listener>();
    // Keeps the screen on, but only while the window is visible: when minimized, the screen saver
    // is allowed again.
    app.device.screenSleeps = false;
    // A restored event without a minimized one before is ignored.
    for (const auto change :
         {SDL_WINDOWEVENT_RESTORED, SDL_WINDOWEVENT_MINIMIZED, SDL_WINDOWEVENT_RESTORED}) {
        SDL_Event event{};
        event.type = SDL_WINDOWEVENT;
        event.window.event = static_cast<std::uint8_t>(change);
        SDL_PushEvent(&event);
        app.Step();
        EXPECT_EQ(SDL_IsScreenSaverEnabled(), change == SDL_WINDOWEVENT_MINIMIZED);
    }
    EXPECT_EQ(listener.heard, "pause resume ");
    SDL_Event close{};
    close.type = SDL_QUIT;
    SDL_PushEvent(&close);
    // Several frames, to show that OnQuit is called just once.
    app.Step(3);
    EXPECT_EQ(listener.heard, "pause resume quit ");
}

TEST_F(UiTest, F11AndAltEnterSwitchToFullScreenAndBack) {
    Display display(app, Display::Kind::Offscreen);
    int others = 0;
    // Counts the key presses that the display passes on instead of handling them itself.
    display.onEvent = [&](const SDL_Event& event) { others += event.type == SDL_KEYDOWN; };
    const auto isFull = [&] {
        // The pushed key takes effect only in a step, so the window is asked after one.
        app.Step();
        return (SDL_GetWindowFlags(SDL_GL_GetCurrentWindow()) & SDL_WINDOW_FULLSCREEN) != 0;
    };
    PressKey(SDLK_F11);
    EXPECT_TRUE(isFull());
    PressKey(SDLK_RETURN, KMOD_LALT);
    EXPECT_FALSE(isFull());
    EXPECT_EQ(others, 0) << "a text input would treat it as Enter";
}
