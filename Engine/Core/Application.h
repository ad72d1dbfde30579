#pragma once

#include <filesystem>
#include <functional>

#include "Engine/Core/Clock.h"
#include "Engine/Scene/SceneGraph.h"

namespace Engine {

struct StartOptions {
    Clock::Mode time = Clock::Mode::Real;
    bool developmentBuild = false;
    bool editorMode = false;
    std::filesystem::path dataFolder;     // writable: settings and downloads
    std::filesystem::path contentFolder;  // read-only: what came with the application
};

// The engine's systems take part in a frame at these places, after one another in the order in which they joined.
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
    SceneGraph scene;

    void On(FrameStep step, std::function<void()> action);

    // Frames at 30 a second until somebody asks to quit, or until so many have run.
    void Run(std::optional<int> frames = std::nullopt);
    // Frames without waiting.
    void Step(int frames = 1);
    // The current frame ends, every behaviour hears of it, then the loop ends.
    void RequestQuit() { quitWanted = true; }
    bool HasQuit() const { return hasQuit; }

private:
    void Frame();
    void Do(FrameStep step);
    void Quit();

    std::vector<std::function<void()>> steps[static_cast<int>(FrameStep::Count)];
    bool quitWanted = false;
    bool hasQuit = false;
};

}  // namespace Engine
