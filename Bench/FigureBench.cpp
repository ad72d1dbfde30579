#include <benchmark/benchmark.h>

#include "Engine/Animation/Animations.h"
#include "Engine/Core/Log.h"
#include "Engine/Render/Graphics.h"
#include "Engine/Render/WorldPainter.h"
#include "Model/View/EffectComponent.h"
#include "Tests/Support/CharacterScene.h"
#include "Tests/Support/FigureStage.h"

namespace {

// Cost per frame of 12 animated models, without drawing.
void Animate12Figures(benchmark::State& state) {
    FigureStage stage;
    for (int i = 0; i < 12; ++i) {
        stage.Put(i % 2 ? "hero_ysolde" : "hero_nyx", {static_cast<float>(i), 0, 0}, 0);
    }
    stage.app.Step(3);
    for (auto _ : state) {
        state.PauseTiming();
        stage.app.Step();  // advance the clock; reading the bones marks them as clean
        state.ResumeTiming();
        stage.app.animations->Step();
    }
}
BENCHMARK(Animate12Figures)->Unit(benchmark::kMicrosecond);

// Skins the meshes and collects all data for the graphics device.
void PrepareStage(benchmark::State& state) {
    FigureStage stage;
    stage.PutBattle();
    stage.app.Step(3);
    for (auto _ : state) benchmark::DoNotOptimize(&Engine::WorldPainter::Instance().Paint(stage.camera));
}
BENCHMARK(PrepareStage)->Unit(benchmark::kMicrosecond);

// Draws a whole battle scene at 750 × 1334, with the software renderer if there is no graphics card:
// background, heroes, a boss, and effects that restart when they end. Targets: 20 ms; 30 ms with 12 models
// and 20 effects.
void DrawStage(benchmark::State& state) {
    const auto figures = static_cast<int>(state.range(0)), effects = static_cast<int>(state.range(1));
    CharacterScene court(Engine::Display::Kind::Offscreen);
    court.client.display.drawsAlways = true;
    Engine::SetLogLevel(Engine::LogLevel::Warning);
    const Model::Map* const map = court.EnterGrove();
    std::vector<Hotfix::Body*> bodies{
        &court.Put(Hotfix::CreatureFactory::Monster(1), map->GetConfigTransform("BossBattlePos")->transform)};
    Engine::SceneObject& place = Engine::SceneObject::Create("place");
    for (int i = 1; i < figures; ++i) {
        place.transform.SetPosition(
            {static_cast<float>(i % 4 * 2 - 3), 0, static_cast<float>(1 - i / 4 * 3)});
        place.transform.SetLocalEulerAngles({0, i % 4 < 2 ? 130.0f : 230.0f, 0});
        const int hero = 1001 + i % 8;
        bodies.push_back(&court.Put({hero, Hotfix::Body::Kind::Hero, hero}, place.transform));
    }
    constexpr int kinds[] = {100, 101, 102, 103, 104, 110, 112, 113, 114, 115, 116, 117, 118, 120, 121};
    std::vector<std::int64_t> shown(static_cast<std::size_t>(effects));
    auto& show = Model::EffectComponent::Instance();
    const auto frame = [&] {
        for (std::size_t i = 0; i < shown.size(); ++i) {
            if (!show.GetEffect(shown[i]))
                shown[i] = show.ShowEffect(kinds[i % std::size(kinds)], &bodies[i % bodies.size()]->Model());
        }
        court.client.Step();
    };
    for (int i = 0; i < 60; ++i) frame();
    Engine::Graphics& graphics = *Engine::Graphics::Current();
    for (auto _ : state) {
        frame();
        graphics.Read(graphics.ScreenTarget(), 0, 0, 1, 1);  // waits until the device has finished
    }
    if (const char* const file = std::getenv("PICTURE")) court.client.display.SavePicture(file);
}
BENCHMARK(DrawStage)
    ->ArgNames({"figures", "effects"})
    ->Args({5, 0})
    ->Args({12, 20})
    ->Unit(benchmark::kMillisecond)
    ->UseRealTime();

}  // namespace
