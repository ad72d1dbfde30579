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
    std::filesystem::path dataFolder;     // writable: settings and downloads; without one nothing lasts
    std::filesystem::path contentFolder;  // read-only: what came with the application
    std::string productName = "client";
    std::string identifier = "client";  // under which a store would know the application
};

// The engine's systems take part in a frame at these places, after one another in the order in which they
// joined.
enum class FrameStep {
    Poll,     // input is read; loads and transfers change state only here
    Events,   // pointer and text input
    Animate,  // tweens, then animators, then clip players
    Layout,   // layout, text and meshes of what changed
    Draw,
    Count
};

// The main loop and what there is one of. One application lives at a time; `Current` fails without one.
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
    Settings credentials;  // apart from the others, for what lets somebody sign in
    SceneGraph scene;
    const std::unique_ptr<Animations> animations;

    void On(FrameStep step, std::function<void()> action);

    // Runs the action once, when the current frame is over and before a wanted scene is loaded: for what
    // would take objects away from under running callbacks.
    void AfterFrame(std::function<void()> action) { afterFrame.push_back(std::move(action)); }

    // Frames at 30 a second until somebody asks to quit, or until so many have run, which quits too.
    void Run(std::optional<int> frames = std::nullopt);
    // Frames without waiting, but for what goes on outside (OutsideWork).
    void Step(int frames = 1);
    // The current frame ends, every behaviour hears of it, then the loop ends.
    void RequestQuit() { quitWanted = true; }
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
};

}  // namespace Engine
