/*
 * Times the component framework's basic operations: the update pass over 10,000 components,
 * creating and disposing one record, and completing short timer waits. The first two are set
 * against plain virtual calls and against new with a hash map. Benchmarks that use the framework
 * first build a World, which provides the application and closes both games when the function
 * returns.
 */
#include <benchmark/benchmark.h>

#include <random>

#include "Engine/Async/Task.h"
#include "Engine/Core/Application.h"
#include "Hotfix/Core/Game.h"
#include "Model/Core/Game.h"
#include "Model/Core/TimerComponent.h"

// Each benchmark has a counterpart in plain code to compare it with.
namespace {

constexpr int live = 10'000;

struct Ticker : Hotfix::Component {
    std::int64_t sum = 0;
    void Awake() {}
    void Update(int frameTime) { sum += frameTime; }
};

struct Record : Hotfix::ComponentWithId {
    void Awake() { Id = 1; }
};

struct Plain {
    virtual ~Plain() = default;
    virtual void Update(int frameTime) { sum += frameTime; }
    std::int64_t sum = 0;
    // On a 64-bit platform this gives 80 bytes: 8 for the virtual table pointer, 8 for sum and 64
    // here.
    char rest[64];  // makes it as large as a component
};
struct Negative : Plain {
    void Update(int frameTime) override { sum -= frameTime; }
};

// Creates objects that are scattered over the heap, as in a program that has run for a while.
std::vector<std::unique_ptr<Plain>> Scattered(int count) {
    // The fixed seed gives the same mix and order in each run, so results stay comparable.
    std::mt19937 random(1);
    std::vector<std::unique_ptr<Plain>> objects;
    // Static, so the blocks between the objects stay allocated and keep them apart after the
    // function has returned.
    static std::vector<std::unique_ptr<char[]>> others;
    for (int i = 0; i < count; ++i) {
        objects.push_back(random() % 2 ? std::make_unique<Plain>() : std::make_unique<Negative>());
        others.push_back(std::make_unique<char[]>(random() % 1000));
    }
    // Makes the order of visiting differ from the order of allocation.
    std::shuffle(objects.begin(), objects.end(), random);
    return objects;
}

struct World {
    Engine::Application app{{.time = Engine::Clock::Mode::Stepped}};
    // The body runs before the members are destroyed, so both games close while app still exists.
    ~World() {
        Hotfix::Game::Close();
        Model::Game::Close();
    }
};

void UpdatePass(benchmark::State& state) {
    World world;
    for (int i = 0; i < live; ++i) Hotfix::ComponentFactory::Create<Ticker>();
    for (auto _ : state) Hotfix::Game::EventSystem().Update();
}
BENCHMARK(UpdatePass);

void UpdatePass_VirtualCalls(benchmark::State& state) {
    const auto objects = Scattered(live);
    for (auto _ : state) {
        for (const auto& object : objects) object->Update(33);
    }
}
BENCHMARK(UpdatePass_VirtualCalls);

void CreateAndDispose(benchmark::State& state) {
    World world;
    for (auto _ : state) Hotfix::ComponentFactory::Create<Record>().Dispose();
}
BENCHMARK(CreateAndDispose);

void CreateAndDispose_NewAndMap(benchmark::State& state) {
    std::unordered_map<std::int64_t, Plain*> objects;
    std::int64_t id = 0;
    for (auto _ : state) {
        auto* object = new Plain;
        // Keeps the compiler from removing the pair of new and delete.
        benchmark::DoNotOptimize(object);
        objects.emplace(++id, object);
        objects.erase(id);
        delete object;
    }
}
BENCHMARK(CreateAndDispose_NewAndMap);

Engine::Task<> Wait(Model::TimerComponent& timer, std::int64_t milliseconds) {
    co_await timer.WaitAsync(milliseconds);
}

// Time of one completed wait while a number of others are pending.
void TimerWait(benchmark::State& state) {
    World world;
    auto& timer = *Model::Game::Scene().GetComponent<Model::TimerComponent>();
    // Due after a billion milliseconds, about 11 days of clock time, so they stay pending while
    // the short waits are measured.
    for (int i = 0; i < state.range(0); ++i) Wait(timer, 1'000'000'000 + i).Forget();
    constexpr int together = 100;
    for (auto _ : state) {
        for (int i = 0; i < together; ++i) Wait(timer, i % 30).Forget();
        world.app.clock.BeginFrame();
        timer.Update();
    }
    // Counts single waits, so the reported rate is per wait and not per pass of 100.
    state.SetItemsProcessed(state.iterations() * together);
}
BENCHMARK(TimerWait)->Arg(0)->Arg(1000)->Arg(100'000);

}  // namespace
