#include <benchmark/benchmark.h>

#include "Engine/Animation/Animations.h"
#include "Engine/Render/Graphics.h"
#include "Engine/Render/WorldPainter.h"
#include "Tests/Support/FigureStage.h"

namespace {

// What twelve figures cost in each frame before anybody draws them.
void Animate12Figures(benchmark::State& state) {
    FigureStage stage;
    for (int i = 0; i < 12; ++i) {
        stage.Put(i % 2 ? "hero_ysolde" : "hero_nyx", {static_cast<float>(i), 0, 0}, 0);
    }
    stage.app.Step(3);
    for (auto _ : state) {
        state.PauseTiming();
        stage.app.Step();  // the clock moves, and bones have been looked at
        state.ResumeTiming();
        stage.app.animations->Step();
    }
}
BENCHMARK(Animate12Figures)->Unit(benchmark::kMicrosecond);

// Skins, and all that goes to the device.
void GatherTheStage(benchmark::State& state) {
    FigureStage stage;
    stage.PutBattle();
    stage.app.Step(3);
    for (auto _ : state) benchmark::DoNotOptimize(&Engine::WorldPainter::Instance().Paint(stage.camera));
}
BENCHMARK(GatherTheStage)->Unit(benchmark::kMicrosecond);

// A battle's figures at 750 × 1334, without graphics card too.
void DrawTheStage(benchmark::State& state) {
    FigureStage stage(Engine::Display::Kind::Offscreen);
    stage.PutBattle();
    stage.app.Step(3);
    Engine::Graphics& graphics = *Engine::Graphics::Current();
    for (auto _ : state) {
        stage.app.Step();
        graphics.Read(graphics.ScreenTarget(), 0, 0, 1, 1);  // waits for the device
    }
}
BENCHMARK(DrawTheStage)->Unit(benchmark::kMillisecond)->UseRealTime();

}  // namespace
