#pragma once

#include <filesystem>
#include <functional>

#include "Engine/Core/Maths.h"

union SDL_Event;

namespace Engine {

class Application;
struct Bitmap;

// Shows the application's frames in a window or renders them off-screen, and receives window events. Runs as
// part of each frame, and updates the canvases even if nothing is drawn.
class Display {
public:
    enum class Kind {
        None,  // no graphics context; everything else runs. For tests that don't look at pixels
        // Renders the same picture as a window, but needs neither a display nor a graphics card. Draws a
        // frame only if its picture is requested.
        Offscreen,
        Window
    };

    // Sizes of the default screen and of the tallest one. The picture has the window's aspect ratio if that
    // lies between these two. Otherwise it is centred, and a dark, blurred copy fills the rest.
    static constexpr Vector2 DefaultSize{750, 1334}, TallestSize{750, 1875};

    // The size is the window's, in pixels; it is reduced to fit the desktop. Throws std::runtime_error if
    // there is no display, or no suitable graphics driver.
    Display(Application& application, Kind kind, const char* title = "", Vector2 size = DefaultSize);
    ~Display();
    Display(const Display&) = delete;

    // Returns the size that the player last gave to the window, or DefaultSize.
    static Vector2 LastSize(const Application& application);
    // Sets the window's icon to a square PNG file. Desktops on Wayland ignore it: they take the icon from the
    // .desktop file that is named after the application's identifier.
    void SetIcon(const std::filesystem::path& file);

    // Whether all frames are drawn, even if nobody requests their picture.
    bool drawsAlways;

    // Returns the last frame, in the resolution in which it was rendered.
    Bitmap Picture();
    // Writes the last frame to a PNG file. Throws std::runtime_error if that fails.
    void SavePicture(const std::filesystem::path& file);
    // Returns the whole content of the window: the last frame, and what fills its sides.
    Bitmap WholeWindow();

    // Called at the beginning of a frame for each window system event that doesn't concern the window itself.
    std::function<void(const SDL_Event&)> onEvent;
    // Converts window coordinates (y down) to pixels of `Screen` (y up). Points beside the picture are out of
    // its bounds.
    Vector2 ToScreen(Vector2 window) const;

private:
    struct Window;
    void SaveSize();
    void HandleEvents();
    void FitScreen(Vector2 room);
    void PrepareTarget();
    void Draw();
    void DrawPicture();
    void DrawIfNeeded();
    void UpdateTextInput();
    Vector2 ToWindow(Vector2 screen) const;

    Application& application;
    const bool isOffscreen;
    std::unique_ptr<Window> window;  // null with Kind::None
};

}  // namespace Engine
