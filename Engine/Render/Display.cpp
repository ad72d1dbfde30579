#include "Engine/Render/Display.h"

#include <SDL.h>

#include "Engine/Core/Application.h"
#include "Engine/Core/Files.h"
#include "Engine/Render/Camera.h"
#include "Engine/Render/Graphics.h"
#include "Engine/Render/Snapshot.h"
#include "Engine/Ui/CanvasPainter.h"
#include "Engine/Ui/TextInput.h"

namespace Engine {
namespace {

void Check(bool fine, const char* what) {
    if (!fine) throw std::runtime_error(std::string(what) + ": " + SDL_GetError());
}

// Keys of the window's size in the settings.
constexpr std::string_view LastWidth = "window_width", LastHeight = "window_height";

// Called once per run: graphics drivers leak some memory whenever they are unloaded.
bool StartWindowSystem(bool offscreen, const StartOptions& application) {
    SDL_SetHint(SDL_HINT_APP_NAME, application.productName.c_str());  // shown in volume and power settings
    // The application id. Desktops group windows by it, and look up the .desktop file of that name.
    for (const char* variable : {"SDL_VIDEO_X11_WMCLASS", "SDL_VIDEO_WAYLAND_WMCLASS"}) {
        SDL_setenv(variable, application.identifier.c_str(), 0);
    }
    SDL_SetHint(SDL_HINT_VIDEO_X11_NET_WM_BYPASS_COMPOSITOR, "0");  // or some desktops stop compositing
    SDL_SetHint(SDL_HINT_NO_SIGNAL_HANDLERS, "1");
    SDL_SetHint(SDL_HINT_IME_SUPPORT_EXTENDED_TEXT, "1");  // otherwise long texts are truncated
    SDL_SetHint(SDL_HINT_MOUSE_FOCUS_CLICKTHROUGH, "1");   // the click that activates the window counts, too
    if (offscreen) SDL_SetHint(SDL_HINT_VIDEODRIVER, "offscreen");
    Check(SDL_InitSubSystem(SDL_INIT_VIDEO) == 0, "No window system");
    // SDL falls back to this driver if there is no display.
    if (!offscreen && std::string_view(SDL_GetCurrentVideoDriver()) == "offscreen") {
        throw std::runtime_error("there is no display for a window; rendering off-screen is possible");
    }
    SDL_GL_SetAttribute(SDL_GL_CONTEXT_PROFILE_MASK, SDL_GL_CONTEXT_PROFILE_ES);
    SDL_GL_SetAttribute(SDL_GL_CONTEXT_MAJOR_VERSION, 3);
    SDL_GL_SetAttribute(SDL_GL_CONTEXT_MINOR_VERSION, 0);
    Check(SDL_GL_LoadLibrary(nullptr) == 0, "No graphics");
    return true;
}

// Shrinks the window to the desktop's usable area if necessary, and centres it there.
void FitToDesktop(SDL_Rect& window) {
    SDL_Rect room;
    if (SDL_GetDisplayUsableBounds(0, &room) != 0) return;
    constexpr int Frame = 40;  // title bar and borders; their size isn't known before the window exists
    const double factor = std::min(
        {1.0, static_cast<double>(room.w) / window.w, static_cast<double>(room.h - Frame) / window.h});
    window.w = static_cast<int>(window.w * factor);
    window.h = static_cast<int>(window.h * factor);
    window.x = room.x + (room.w - window.w) / 2;
    window.y = room.y + (room.h - window.h - Frame) / 2;
}

// F11, or Alt+Enter.
bool TogglesFullScreen(const SDL_KeyboardEvent& key) {
    const SDL_Keysym& pressed = key.keysym;
    return !key.repeat && (pressed.sym == SDLK_F11 || (pressed.sym == SDLK_RETURN && pressed.mod & KMOD_ALT));
}

}  // namespace

struct Display::Window {
    Window() = default;
    Window(const Window&) = delete;
    void Open(Kind kind, const char* title, Vector2 size, const StartOptions& application) {
        static const bool started = StartWindowSystem(kind == Kind::Offscreen, application);
        (void)started;
        SDL_Rect place{SDL_WINDOWPOS_CENTERED, SDL_WINDOWPOS_CENTERED, ToInt(size.x), ToInt(size.y)};
        std::uint32_t flags = SDL_WINDOW_OPENGL | SDL_WINDOW_RESIZABLE | SDL_WINDOW_ALLOW_HIGHDPI;
        if (kind == Kind::Window) FitToDesktop(place);
        window = SDL_CreateWindow(title, place.x, place.y, place.w, place.h, flags);
        Check(window, "No window");
        if (kind == Kind::Window) SDL_SetWindowMinimumSize(window, 150, 267);
        firstSize = Size();
        context = SDL_GL_CreateContext(window);
        Check(context, "The graphics driver has no OpenGL ES 3.0");
        SDL_GL_SetSwapInterval(kind == Kind::Window ? 1 : 0);
        graphics = std::make_unique<Graphics>();
    }
    ~Window() {
        graphics.reset();
        if (context) SDL_GL_DeleteContext(context);
        if (window) SDL_DestroyWindow(window);
    }

    Vector2 Size() const {
        int width = 0, height = 0;
        SDL_GetWindowSize(window, &width, &height);
        return {static_cast<float>(width), static_cast<float>(height)};
    }
    Vector2 PixelSize() const {
        int width = 0, height = 0;
        SDL_GL_GetDrawableSize(window, &width, &height);
        return {static_cast<float>(width), static_cast<float>(height)};
    }
    // Window coordinates differ from pixels on high-DPI displays.
    Vector2 PixelsPerPoint() const {
        const Vector2 size = Size();
        return PixelSize() * Vector2{1 / size.x, 1 / size.y};
    }
    // Returns the largest centred area with the picture's aspect ratio, in device pixels.
    Rect PictureArea() const {
        const Vector2 room = PixelSize(), picture = Screen::Size();
        const float factor = std::min(room.x / picture.x, room.y / picture.y);
        Vector2 size{std::round(picture.x * factor), std::round(picture.y * factor)};
        // The screen's size is in whole units: a gap of less than one unit is a rounding error.
        if (room.x - size.x < factor && room.y - size.y < factor) size = room;
        return {std::floor((room.x - size.x) / 2), std::floor((room.y - size.y) / 2), size.x, size.y};
    }

    SDL_Window* window = nullptr;
    SDL_GLContext context = nullptr;
    Vector2 firstSize;
    bool isMinimized = false;
    bool needsDrawing = false;  // the last frame wasn't drawn, as nobody has requested its picture
    SDL_Rect textInputArea{};
    std::unique_ptr<Graphics> graphics;
};

Display::Display(Application& application, Kind kind, const char* title, Vector2 size)
    : drawsAlways(kind == Kind::Window), application(application), isOffscreen(kind == Kind::Offscreen) {
    if (kind != Kind::None) {
        window = std::make_unique<Window>();
        window->Open(kind, title, size, application.options);
    }
    Screen::SetPixelScale(1);
    FitScreen(window ? window->PixelSize() : size);
    if (window) PrepareTarget();
    application.On(FrameStep::Poll, [this] { HandleEvents(); });
    application.On(FrameStep::Draw, [this] { Draw(); });
}

Display::~Display() {
    // Restore the defaults for the next display, for instance in another test.
    Screen::SetSize(DefaultSize);
    Screen::SetPixelScale(1);
}

Vector2 Display::LastSize(const Application& application) {
    const Settings& settings = application.settings;
    const int width = settings.GetInt(LastWidth), height = settings.GetInt(LastHeight);
    return width > 0 && height > 0 ? Vector2{static_cast<float>(width), static_cast<float>(height)}
                                   : DefaultSize;
}

// Saves the window's size if the player has changed it, but not that of a maximized or full-screen window.
void Display::SaveSize() {
    const Vector2 size = window->Size();
    const bool fillsDesktop =
        SDL_GetWindowFlags(window->window) & (SDL_WINDOW_FULLSCREEN | SDL_WINDOW_MAXIMIZED);
    if (fillsDesktop || size == window->firstSize) return;
    application.settings.SetInt(LastWidth, ToInt(size.x));
    application.settings.SetInt(LastHeight, ToInt(size.y));
}

void Display::SetIcon(const std::filesystem::path& file) {
    if (!window) return;
    const auto icon = Texture::FromPng(file.filename(), ReadFile(file));
    if (!icon) return;
    const Bitmap& pixels = icon->Pixels();
    const std::unique_ptr<SDL_Surface, void (*)(SDL_Surface*)> surface(
        SDL_CreateRGBSurfaceWithFormat(0, pixels.width, pixels.height, 32, SDL_PIXELFORMAT_RGBA32),
        SDL_FreeSurface);
    Check(surface != nullptr, "No memory for the icon");
    for (int y = 0; y < pixels.height; ++y) {
        std::copy_n(pixels.At(0, pixels.height - 1 - y), 4 * pixels.width,
                    static_cast<std::uint8_t*>(surface->pixels) + y * surface->pitch);
    }
    SDL_SetWindowIcon(window->window, surface.get());
}

// The screen is always as wide as templates are designed for; its height follows the window's shape.
void Display::FitScreen(Vector2 room) {
    if (room.x < 1 || room.y < 1) return;
    const float height = std::floor(DefaultSize.x / room.x * room.y);
    Screen::SetSize({DefaultSize.x, std::clamp(height, DefaultSize.y - 1, TallestSize.y)});
}

void Display::HandleEvents() {
    SDL_Event event;
    while (window && SDL_PollEvent(&event)) {
        if (event.type == SDL_QUIT) {
            application.RequestQuit();
        } else if (event.type == SDL_WINDOWEVENT) {
            const auto change = event.window.event;
            if (change == SDL_WINDOWEVENT_SIZE_CHANGED) FitScreen(window->PixelSize());
            const bool goes = change == SDL_WINDOWEVENT_MINIMIZED,
                       comesBack = change == SDL_WINDOWEVENT_RESTORED || change == SDL_WINDOWEVENT_MAXIMIZED;
            if (!goes && !comesBack) continue;
            window->isMinimized = goes;
            application.scene.Pause(goes);
        } else if (event.type == SDL_KEYDOWN && TogglesFullScreen(event.key)) {
            const bool isFull = SDL_GetWindowFlags(window->window) & SDL_WINDOW_FULLSCREEN;
            SDL_SetWindowFullscreen(window->window, isFull ? 0 : SDL_WINDOW_FULLSCREEN_DESKTOP);
        } else if (onEvent) {
            onEvent(event);
        }
    }
}

void Display::PrepareTarget() {
    Vector2 size = window->PictureArea().Size();
    // A small off-screen window is no reason to render smaller than the screen.
    if (isOffscreen && size.x < Screen::Size().x) size = Screen::Size();
    window->graphics->SetScreenTarget(std::max(ToInt(size.x), 1), std::max(ToInt(size.y), 1),
                                      application.device.antiAliasing);
    Screen::SetPixelScale(size.y / Screen::Size().y);
}

void Display::Draw() {
    if (!window) return Camera::RenderAll();
    const bool screenSleeps = application.device.screenSleeps || window->isMinimized;
    if (SDL_IsScreenSaverEnabled() != screenSleeps) {
        screenSleeps ? SDL_EnableScreenSaver() : SDL_DisableScreenSaver();
    }
    if (application.IsLastFrame() && !isOffscreen) SaveSize();
    if (window->isMinimized) return;
    PrepareTarget();
    if (drawsAlways) {
        DrawPicture();
    } else {
        CanvasPainter::Instance().Update();  // its meshes are read elsewhere
        window->needsDrawing = true;
    }
    UpdateTextInput();
}

void Display::DrawPicture() {
    const Color black{0, 0, 0, 1};
    window->graphics->Clear(window->graphics->ScreenTarget(), &black);
    Camera::RenderAll();
    window->graphics->Present(window->PictureArea(), window->PixelSize());
    SDL_GL_SwapWindow(window->window);
}

void Display::DrawIfNeeded() {
    if (std::exchange(window->needsDrawing, false)) DrawPicture();
}

// Enables input methods and on-screen keyboards only while a text input is focused, and tells them where the
// caret is, so that they don't cover it.
void Display::UpdateTextInput() {
    const TextInput* const input = TextInput::Focused();
    if (!input) {
        if (SDL_IsTextInputActive()) SDL_StopTextInput();
        return;
    }
    if (!SDL_IsTextInputActive()) SDL_StartTextInput();
    const Rect caret = input->CaretOnScreen();
    const Vector2 from = ToWindow({caret.x, caret.Max().y}), to = ToWindow({caret.Max().x, caret.y});
    const SDL_Rect place{static_cast<int>(from.x), static_cast<int>(from.y),
                         static_cast<int>(to.x - from.x) + 1, static_cast<int>(to.y - from.y)};
    if (SDL_RectEquals(&place, &window->textInputArea)) return;
    window->textInputArea = place;
    SDL_SetTextInputRect(&place);
}

Bitmap Display::Picture() {
    if (!window) throw std::runtime_error("there is no picture to save");
    DrawIfNeeded();
    const RenderTexture& screen = window->graphics->ScreenTarget();
    return window->graphics->Read(screen, 0, 0, screen.Width(), screen.Height());
}

Bitmap Display::WholeWindow() {
    if (!window) throw std::runtime_error("there is no window to take a picture of");
    DrawIfNeeded();
    const Vector2 size = window->PixelSize();
    window->graphics->Present(window->PictureArea(), size);
    return window->graphics->ReadWindow(ToInt(size.x), ToInt(size.y));
}

void Display::SavePicture(const std::filesystem::path& file) { SavePng(Picture(), file); }

Vector2 Display::ToScreen(Vector2 point) const {
    if (!window) return point;
    const Rect area = window->PictureArea();
    const Vector2 pixels = window->PixelSize(), scale = window->PixelsPerPoint();
    const Vector2 device{point.x * scale.x, pixels.y - point.y * scale.y};
    return (device - area.Min()) * Screen::Size() * Vector2{1 / area.width, 1 / area.height};
}

Vector2 Display::ToWindow(Vector2 point) const {
    const Rect area = window->PictureArea();
    const Vector2 pixels = window->PixelSize(), scale = window->PixelsPerPoint(), screen = Screen::Size();
    const Vector2 device = area.Min() + point * area.Size() * Vector2{1 / screen.x, 1 / screen.y};
    return {device.x / scale.x, (pixels.y - device.y) / scale.y};
}

}  // namespace Engine
