#include <benchmark/benchmark.h>

#include "Engine/Core/Log.h"
#include "Hotfix/UI/UIComponent.h"
#include "Tests/Support/Client.h"

using namespace Hotfix;

namespace {

// One frame of the lobby with walking heroes, without drawing. The same with the lobby closed shows how much
// of it is the lobby's.
void LobbyFrame(benchmark::State& state) {
    Client client;
    client.LogIn();
    Engine::SetLogLevel(Engine::LogLevel::Warning);
    const bool isOpen = state.range(0) != 0;
    if (!isOpen) UIComponent::Instance().HideAll();
    client.Step(20 * 30);
    for (auto _ : state) client.Step();
}
BENCHMARK(LobbyFrame)->ArgName("lobby")->Arg(0)->Arg(1)->Unit(benchmark::kMicrosecond)->Iterations(30 * 120);

// The same with drawing, for both pages of the lobby.
void DrawLobby(benchmark::State& state) {
    Client client({.picture = Engine::Display::Kind::Offscreen});
    client.LogIn();
    Engine::SetLogLevel(Engine::LogLevel::Warning);
    if (state.range(0) != 0) client.Click("UILobby/downBtn");
    client.display.drawsAlways = true;
    client.Step(60);
    for (auto _ : state) client.Step();
}
BENCHMARK(DrawLobby)
    ->ArgName("below")
    ->Arg(0)
    ->Arg(1)
    ->Unit(benchmark::kMillisecond)
    ->MeasureProcessCPUTime()  // includes the renderer's threads
    ->UseRealTime()
    ->Iterations(240);

}  // namespace
