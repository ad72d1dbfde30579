/*
 * Times how long the game's UI component takes to show and to hide a window in a running client.
 * Visits first brings the client to rest, and then Open and Close each make one call and run one
 * frame. Both benchmarks alternate the two and pause the timer around the one that they don't
 * measure.
 */
#include <benchmark/benchmark.h>

#include "Engine/Core/Log.h"
#include "Hotfix/UI/UIComponent.h"
#include "Model/Res/ResourcesComponent.h"
#include "Model/UI/UIComponent.h"
#include "Tests/Support/Client.h"

using namespace Hotfix;

namespace {

class UISampleComponent : public AUIBaseComponent {};

// Opens a window with every control, including the following frame. Its bundles are loaded already.
struct Visits {
    Client client{{.logic = [](Registry& registry) { AddWindow<UISampleComponent>(registry); }}};

    Visits() {
        Engine::SetLogLevel(Engine::LogLevel::Warning);
        // Waits until the UI component exists and no coroutine is left, so that work from the
        // start doesn't run on into the timed frames.
        client.Until([] { return UIComponent::InstanceOrNone() && Engine::LiveCoroutines() == 0; });
        Model::UIComponent::Instance().RemoveAll();
        Model::ResourcesComponent::Instance().LoadBundle("UISample");
    }
    void Open() {
        UIComponent::Instance().Show("UISample");
        client.Step();
    }
    void Close() {
        UIComponent::Instance().Hide("UISample");
        client.Step();
    }
};

void ShowWindow(benchmark::State& state) {
    Visits visits;
    for (auto _ : state) {
        visits.Open();
        state.PauseTiming();
        visits.Close();
        state.ResumeTiming();
    }
    // The loop has left the window closed. It is opened once more, outside the timing, to report
    // how many behaviours it has.
    visits.Open();
    const auto* window = UIComponent::Instance().Get("UISample");
    state.counters["elements"] = static_cast<double>(window->RootObject->GetAll<Engine::Behaviour>().size());
}
BENCHMARK(ShowWindow)->Unit(benchmark::kMicrosecond);

void HideWindow(benchmark::State& state) {
    Visits visits;
    for (auto _ : state) {
        state.PauseTiming();
        visits.Open();
        state.ResumeTiming();
        visits.Close();
    }
}
BENCHMARK(HideWindow)->Unit(benchmark::kMicrosecond);

}  // namespace
