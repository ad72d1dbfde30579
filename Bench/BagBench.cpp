/*
 * Measures what the client computes when the bag opens or changes its tab with 5,000 pieces of
 * gear. Both benchmarks build a FullBag, bring it into the opposite state outside the measurement,
 * and pass the action to Measure, which reports its own time through SetIterationTime.
 */
#include <benchmark/benchmark.h>
#include <ctime>

#include "Engine/Core/Log.h"
#include "Hotfix/Gear/EquipComponent.h"
#include "Hotfix/UI/UIComponent.h"
#include "Practice/Servers/Player.h"
#include "Tests/Support/Client.h"

using namespace Hotfix;

namespace {

// CPU time of the main thread, so that other processes don't matter.
double Seconds() {
    timespec time{};
    clock_gettime(CLOCK_THREAD_CPUTIME_ID, &time);
    return static_cast<double>(time.tv_sec) + static_cast<double>(time.tv_nsec) * 1e-9;
}

// A player with 5,000 pieces of gear, with all icons loaded.
struct FullBag {
    static constexpr int frames = 12;  // until the list has opened
    Client client;

    FullBag() {
        Engine::SetLogLevel(Engine::LogLevel::Warning);
        client.LogIn();
        constexpr int kinds = 5, pieces = 1000;
        // Gives 1,000 pieces each of 4001011, 4001021 and so on up to 4001051. They are added in
        // the practice world, so the client has to be stepped until its own list has all 5,000.
        client.world.Game().Change([](Practice::Player& player) {
            for (int kind = 0; kind < kinds; ++kind) player.Give({{4001011 + kind * 10, pieces}}, nullptr);
        });
        client.Until([] { return EquipComponent::Instance().GetBagEquips().size() >= kinds * pieces; });
        Open();
        client.Shows("UIBag/tabBarObject/1");
        Select("1");
        client.Step(frames);
    }
    static void Open() { UIComponent::Instance().Show("UIBag"); }
    void Close() {
        UIComponent::Instance().Hide("UIBag");
        client.Step(frames);
    }
    void Select(const char* tab) {
        auto& ground = client.Part(std::string("UIBag/tabBarObject/") + tab + "/ground");
        ground.Get<Engine::Button>()->onClick.Raise();
    }
    template <class Action>
    void Measure(benchmark::State& state, const Action& action) {
        const double start = Seconds();
        action();
        client.Step(frames);
        const double end = Seconds();
        client.Step(frames);  // subtract the same number of idle frames
        // If the action and its frames take 30 ms and the idle frames 10 ms, 20 ms are reported.
        // Noise can make the difference negative, so it is cut off at 0.
        state.SetIterationTime(std::max(0.0, (end - start) - (Seconds() - end)));
        if (!client.Sees("UIBag/listObject/0")) state.SkipWithError("the list isn't there yet");
    }
};

void OpenBagOf5000(benchmark::State& state) {
    FullBag bag;
    for (auto _ : state) {
        bag.Close();
        bag.Measure(state, [] { FullBag::Open(); });
    }
}
BENCHMARK(OpenBagOf5000)->UseManualTime()->Unit(benchmark::kMicrosecond)->Iterations(50);

void ChangeToTabOf5000(benchmark::State& state) {
    FullBag bag;
    for (auto _ : state) {
        // Leaves tab 1 first and lets the list settle, so that the measured click has to fill it
        // again.
        bag.Select("0");
        bag.client.Step(FullBag::frames);
        bag.Measure(state, [&] { bag.Select("1"); });
    }
}
BENCHMARK(ChangeToTabOf5000)->UseManualTime()->Unit(benchmark::kMicrosecond)->Iterations(50);

}  // namespace
