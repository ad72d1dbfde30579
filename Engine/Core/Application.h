#pragma once

#include <filesystem>
#include <functional>

#include "Engine/Core/Clock.h"
#include "Engine/Device/Device.h"
#include "Engine/Device/Settings.h"
#include "Engine/Scene/SceneGraph.h"

namespace Engine {

class Animations;

struct StartOptions {
    Clock::Mode time = Clock::Mode::Real;
    bool developmentBuild = false;
    bool editorMode = false;
    std::filesystem::path dataFolder;     // writable, for settings and downloads; if empty, nothing is saved
    std::filesystem::path contentFolder;  // read-only, installed with the application
    std::string productName = "client";
    std::string identifier = "client";  // the application's id in an app store
};

// The phases of a frame. In each, the engine's systems run in the order in which they were registered.
enum class FrameStep {
    Poll,     // reads input; loads and transfers change state only here
    Events,   // pointer and text input
    Animate,  // tweens, then animators, then clip players
    Layout,   // layout, text and meshes that have changed
    Draw,
    Count
};

// The main loop and the engine's singletons. Only one exists at a time. `Current` throws if there is none.
class Application {
public:
    explicit Application(StartOptions options);
    ~Application();
    Application(const Application&) = delete;
    static Application& Current();

    const StartOptions options;
    Clock clock;
    Device device;
    Settings settings;
    Settings credentials;  // login data, in a file of its own
    SceneGraph scene;
    const std::unique_ptr<Animations> animations;

    void On(FrameStep step, std::function<void()> action);

    // Calls the action once, after the current frame and before a requested scene is loaded. Use it to remove
    // objects that running callbacks may still need.
    void AfterFrame(std::function<void()> action) { afterFrame.push_back(std::move(action)); }

    // Runs the main loop at 30 frames per second. Quits after RequestQuit, or after that many frames.
    void Run(std::optional<int> frames = std::nullopt);
    // Runs frames without sleeping. In stepped time each frame first waits for BackgroundWork.
    void Step(int frames = 1);
    // Ends the main loop after the current frame. All behaviours are notified first.
    void RequestQuit() { quitWanted = true; }
    // The same if the application can't continue: `Run` then throws this error.
    void QuitWithError(std::string error) {
        failure = std::move(error);
        RequestQuit();
    }
    bool IsLastFrame() const { return quitWanted; }
    bool HasQuit() const { return hasQuit; }

private:
    void Frame();
    static void Do(const std::vector<std::function<void()>>& actions);
    void Do(FrameStep step) { Do(steps[static_cast<int>(step)]); }
    void Quit();

    std::vector<std::function<void()>> steps[static_cast<int>(FrameStep::Count)];
    std::vector<std::function<void()>> afterFrame;
    bool quitWanted = false;
    bool hasQuit = false;
    std::string failure;
};

}  // namespace Engine
