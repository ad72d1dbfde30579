#include <benchmark/benchmark.h>

#include "Engine/Core/Log.h"
#include "Hotfix/UI/UIComponent.h"
#include "Tests/Support/Client.h"

using namespace Hotfix;

namespace {

// All that the client does beside drawing while the player looks at the lobby and heroes walk by; and the
// same with the lobby closed, to see what of it is the lobby's.
void AFrame(benchmark::State& state) {
    Client client;
    client.LogIn();
    Engine::SetLogLevel(Engine::LogLevel::Warning);
    const bool isOpen = state.range(0) != 0;
    if (!isOpen) UIComponent::Instance().HideAll();
    client.Step(20 * 30);
    for (auto _ : state) client.Step();
}
BENCHMARK(AFrame)->ArgName("lobby")->Arg(0)->Arg(1)->Unit(benchmark::kMicrosecond)->Iterations(30 * 120);

// With its picture: the town that a player comes home to, and its lower half.
void DrawTheLobby(benchmark::State& state) {
    Client client({.picture = Engine::Display::Kind::Offscreen});
    client.LogIn();
    Engine::SetLogLevel(Engine::LogLevel::Warning);
    if (state.range(0) != 0) client.Click("UILobby/downBtn");
    client.display.drawsAlways = true;
    client.Step(60);
    for (auto _ : state) client.Step();
}
BENCHMARK(DrawTheLobby)
    ->ArgName("below")
    ->Arg(0)
    ->Arg(1)
    ->Unit(benchmark::kMillisecond)
    ->MeasureProcessCPUTime()  // with the renderer's threads
    ->UseRealTime()
    ->Iterations(240);

}  // namespace
