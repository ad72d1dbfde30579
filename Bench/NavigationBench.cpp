#include <benchmark/benchmark.h>

#include "Engine/Assets/Bundle.h"
#include "Engine/Assets/BundleManifest.h"
#include "Engine/Core/Application.h"
#include "Engine/Navigation/NavMesh.h"
#include "Model/View/ViewClasses.h"
#include "Practice/Pack/Content.h"

namespace {

using namespace Engine;

// Finds paths from the first room of a level to the last, as often as explorers need it in a second: five
// heroes, three candidate goals, twice. Target: 1 ms.
void FindPaths(benchmark::State& state) {
    Application app{{.time = Clock::Mode::Stepped}};
    const auto load = [](const std::string& name) {
        return Bundle::Load(Practice::PackFolder() / "StreamingAssets" / name);
    };
    Model::RegisterViewClasses();
    const std::string land = "dusk_forest.bundle";
    const auto list = load("StreamingAssets");
    std::vector<std::unique_ptr<Bundle>> needs;  // the models in the level
    for (const auto& name : list->Get<BundleManifest>("AssetBundleManifest")->GetAllDependencies(land))
        needs.push_back(load(name));
    const auto bundle = load(land);
    const NavMesh* mesh = nullptr;
    for (Object* const asset : bundle->GetAll()) {
        if (!mesh) mesh = dynamic_cast<NavMesh*>(asset);
    }
    if (!mesh) return state.SkipWithError("the land has no navigation mesh");
    for (auto _ : state) {
        for (int i = 0; i < 30; ++i) {
            const auto way = mesh->FindPath({0, 0, 0}, {2.4f, 0, 34 - static_cast<float>(i % 3) * 10});
            if (way.empty()) state.SkipWithError("there is no way");
        }
    }
}
BENCHMARK(FindPaths)->Unit(benchmark::kMicrosecond);

}  // namespace
