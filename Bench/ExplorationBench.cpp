#include <benchmark/benchmark.h>
#include <malloc.h>

#include "Engine/Core/Log.h"
#include "Hotfix/Adventure/LevelDefine.h"
#include "Hotfix/Adventure/MainLevelComponent.h"
#include "Model/View/CameraComponent.h"
#include "Tests/Support/Client.h"

using namespace Hotfix;

namespace {

// The player's team walks through the first land, with its screen open.
struct Walk {
    Client client;

    explicit Walk(Engine::Display::Kind picture) : client({.picture = picture}) {
        Engine::SetLogLevel(Engine::LogLevel::Warning);
        client.LogIn();
        MainLevelComponent::Instance().GotoLevel(1001, LevelDefine::LEVEL_TYPE_MAIN);
        client.Until([&] {
            return client.Sees("UILevelChoose") && Model::CameraComponent::Instance().FollowTarget();
        });
        client.Step(100);
    }
};

// Everything but the picture.
void ExploreWithoutAPicture(benchmark::State& state) {
    Walk walk(Engine::Display::Kind::None);
    for (auto _ : state) walk.client.Step();
}
BENCHMARK(ExploreWithoutAPicture)->Unit(benchmark::kMicrosecond);

void DrawTheExploration(benchmark::State& state) {
    Walk walk(Engine::Display::Kind::Offscreen);
    walk.client.display.drawsAlways = true;
    walk.client.Step(60);  // the land is known to stand still after some pictures
    for (auto _ : state) walk.client.Step();
}
// From one fight to the next.
BENCHMARK(DrawTheExploration)->Unit(benchmark::kMillisecond)->UseRealTime()->Iterations(240);

// The client is left alone. What it holds must not grow with the hours.
void LeaveTheExplorationAlone(benchmark::State& state) {
    Walk walk(Engine::Display::Kind::None);
    const auto hour = [&] { walk.client.Step(3600 * Engine::Clock::FramesPerSecond); };
    hour();
    const std::size_t before = mallinfo2().uordblks;
    for (auto _ : state) hour();
    state.counters["grown KiB"] =
        (static_cast<double>(mallinfo2().uordblks) - static_cast<double>(before)) / 1024;
}
BENCHMARK(LeaveTheExplorationAlone)->Unit(benchmark::kSecond)->Iterations(1);

}  // namespace
