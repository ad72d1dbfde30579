/*
 * Builds the application's services, runs its frames and shuts it down. Other code adds actions
 * with On, and Frame runs them in a fixed order around the scene's own updates, leaving loading,
 * cleanup and saving until after drawing. Step runs frames without a pause, while Run paces them
 * unless the clock is stepped. Current works from the constructor's body until the end of the
 * destructor.
 */
#include "Engine/Core/Application.h"

#include <chrono>
#include <thread>

#include "Engine/Animation/Animations.h"
#include "Engine/Assets/EngineClasses.h"
#include "Engine/Assets/Scene.h"
#include "Engine/Async/Waiter.h"
#include "Engine/Core/BackgroundWork.h"
#include "Engine/Core/Log.h"

namespace Engine {
namespace {

Application* current = nullptr;

// An empty folder stays an empty path, rather than becoming a file in the working directory.
std::filesystem::path In(const std::filesystem::path& folder, const char* file) {
    return folder.empty() ? folder : folder / file;
}

}  // namespace

Application::Application(StartOptions startOptions)
    : options(std::move(startOptions)),
      clock(options.time),
      device(options.dataFolder),
      settings(In(options.dataFolder, "settings.json")),
      credentials(In(options.dataFolder, "credentials.json")),
      animations(std::make_unique<Animations>()) {
    current = this;
    RegisterEngineClasses();
    scene.makeScene = MakeScene;
    On(FrameStep::Animate, [this] { animations->Step(); });
}

// The objects and dropped coroutines go while Current still works, as their destructors may call
// it.
Application::~Application() {
    Quit();
    for (SceneObject* root : scene.Roots()) root->DestroyImmediately();
    scene.EndDestructions();
    DeferredDestruction::Run();
    current = nullptr;
}

Application& Application::Current() {
    if (!current) throw std::logic_error("no application is running");
    return *current;
}

void Application::On(FrameStep step, std::function<void()> action) {
    steps[static_cast<int>(step)].push_back(std::move(action));
}

void Application::Do(const std::vector<std::function<void()>>& actions) {
    for (const auto& action : actions) {
        // Each action has its own try block, so one failure doesn't keep the others from running.
        try {
            action();
        } catch (...) {
            LogCaught("A step of the frame failed");
        }
    }
}

void Application::Frame() {
    clock.BeginFrame();
    Do(FrameStep::Poll);
    Do(FrameStep::Events);
    scene.RunFrame();
    Do(FrameStep::Animate);
    scene.RunLateFrame();
    scene.EndDestructions();
    Do(FrameStep::Layout);
    Do(FrameStep::Draw);
    // The list is taken out first: an action added while these run waits for the next frame.
    Do(std::exchange(afterFrame, {}));
    scene.FinishLoad();
    DeferredDestruction::Run();
    scene.FreeMemory();
    settings.SaveChanges();
    credentials.SaveChanges();
    if (quitWanted) Quit();
}

void Application::Quit() {
    // Frame, Run and the destructor may all get here, but only the first call has an effect.
    if (std::exchange(hasQuit, true)) return;
    scene.Quit();
    settings.Save();
    credentials.Save();
}

void Application::Step(int frames) {
    for (int i = 0; i < frames && !hasQuit; ++i) {
        if (options.time == Clock::Mode::Stepped) BackgroundWork::CatchUpAll();
        Frame();
    }
}

void Application::Run(std::optional<int> frames) {
    using namespace std::chrono;
    auto next = steady_clock::now();
    // Without a limit, the comparison with the empty optional is always unequal, so the loop runs
    // until the application quits.
    for (int i = 0; !hasQuit && i != frames; ++i) {
        if (options.time == Clock::Mode::Stepped) {  // no need to sleep: nobody is watching
            Step();
            continue;
        }
        Frame();
        // Adding to the planned time, not the current one, keeps small oversleeps from
        // accumulating.
        next += duration_cast<steady_clock::duration>(duration<double>(1.0 / Clock::FramesPerSecond));
        const auto now = steady_clock::now();
        if (next < now) next = now;  // don't catch up on missed frames
        std::this_thread::sleep_until(next);
    }
    Quit();
    // Thrown only after Quit, so that settings and credentials are saved first.
    if (!failure.empty()) throw std::runtime_error(failure);
}

}  // namespace Engine
