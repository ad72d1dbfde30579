#pragma once

#include <filesystem>
#include <functional>

#include "Engine/Core/Maths.h"

union SDL_Event;

namespace Engine {

class Application;
struct Bitmap;

// Where the client's picture goes, and where its events come from. It joins the frames of the application:
// canvases are brought up to date in each, and drawn when there is a picture.
class Display {
public:
    enum class Kind {
        None,  // no graphics context is made, everything else goes on; for tests that look at no pixels
        // The same picture as in a window, on machines without display or graphics card too. A frame is drawn
        // when somebody asks for its picture.
        Offscreen,
        Window
    };

    // Width and height of the usual screen, and of the tallest one. The picture has the shape of the window
    // as long as that lies between them; else it stands in the middle, and a shade of it fills the rest.
    static constexpr Vector2 UsualSize{750, 1334}, TallestSize{750, 1875};

    // The size is the window's in pixels; it is smaller where the desktop has no room. Throws
    // std::runtime_error, which tells why, when no picture can be made here.
    Display(Application& application, Kind kind, const char* title = "", Vector2 size = UsualSize);
    ~Display();
    Display(const Display&) = delete;

    // Returns the size that the player last gave to the window, or UsualSize.
    static Vector2 LastSize(const Application& application);
    // Sets the window's icon to a square PNG file. Desktops on Wayland ignore it: they take the icon from the
    // .desktop file that is named after the application's identifier.
    void SetIcon(const std::filesystem::path& file);

    // Draws every frame, whether or not somebody looks.
    bool drawsAlways;

    // The last frame, as large as it was drawn.
    Bitmap Picture();
    // Writes it as a PNG file. Throws std::runtime_error when it can't.
    void SavePicture(const std::filesystem::path& file);
    // All that the window shows: the frame, and what fills its sides.
    Bitmap WholeWindow();

    // Gets each event of the window system that is not about the window itself, in the first step of a frame.
    std::function<void(const SDL_Event&)> onEvent;
    // From window coordinates, y down, to pixels of `Screen`, y up. Beside the picture they lie beyond its
    // edges.
    Vector2 ToScreen(Vector2 window) const;

private:
    struct Window;
    void KeepSize();
    void TakeEvents();
    void TakeShape(Vector2 room);
    void PrepareTarget();
    void Draw();
    void DrawPicture();
    void BringUpToDate();
    void FollowTextInput();
    Vector2 ToWindow(Vector2 screen) const;

    Application& application;
    const bool isOffscreen;
    std::unique_ptr<Window> window;  // none without a picture
};

}  // namespace Engine
