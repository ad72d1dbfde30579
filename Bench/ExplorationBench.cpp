#include <benchmark/benchmark.h>
#include <malloc.h>

#include "Engine/Core/Log.h"
#include "Hotfix/Adventure/LevelDefine.h"
#include "Hotfix/Adventure/MainLevelComponent.h"
#include "Model/View/CameraComponent.h"
#include "Tests/Support/Client.h"

using namespace Hotfix;

namespace {

// The player's team walks through a level, with the adventure's main screen open.
struct Walk {
    Client client;

    explicit Walk(Engine::Display::Kind picture, int level = 1001) : client({.picture = picture}) {
        Engine::SetLogLevel(Engine::LogLevel::Warning);
        client.LogIn();
        MainLevelComponent::Instance().GotoLevel(level, LevelDefine::LEVEL_TYPE_MAIN);
        client.Until([&] {
            return client.Sees("UILevelChoose") && Model::CameraComponent::Instance().FollowTarget();
        });
        client.Step(100);
    }
};

// One frame without drawing.
void ExploreWithoutDrawing(benchmark::State& state) {
    Walk walk(Engine::Display::Kind::None);
    for (auto _ : state) walk.client.Step();
}
BENCHMARK(ExploreWithoutDrawing)->Unit(benchmark::kMicrosecond);

void DrawExploration(benchmark::State& state) {
    Walk walk(Engine::Display::Kind::Offscreen, static_cast<int>(state.range(0)));
    walk.client.display.drawsAlways = true;
    walk.client.Step(60);  // static meshes are detected after some frames
    for (auto _ : state) walk.client.Step();
}
// From one fight to the next, in each land.
BENCHMARK(DrawExploration)
    ->ArgName("level")
    ->Arg(1001)
    ->Arg(1007)
    ->Arg(1013)
    ->Unit(benchmark::kMillisecond)
    ->MeasureProcessCPUTime()  // includes the renderer's threads
    ->UseRealTime()
    ->Iterations(240);

// Nobody touches the client for hours. Its memory must not grow.
void IdleInTheAdventure(benchmark::State& state) {
    Walk walk(Engine::Display::Kind::None);
    const auto hour = [&] { walk.client.Step(3600 * Engine::Clock::FramesPerSecond); };
    hour();
    const std::size_t before = mallinfo2().uordblks;
    for (auto _ : state) hour();
    state.counters["grown KiB"] =
        (static_cast<double>(mallinfo2().uordblks) - static_cast<double>(before)) / 1024;
}
BENCHMARK(IdleInTheAdventure)->Unit(benchmark::kSecond)->Iterations(1);

}  // namespace
