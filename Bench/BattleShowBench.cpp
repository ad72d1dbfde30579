/*
 * Runs the client with its real battle graphics and measures two things: what the HUD adds to a
 * frame, and whether memory grows over many battles. A Spectator logs in and installs the
 * graphics, then Fight and Leave take the client into a battle and back to the level choice. The
 * results are in the counters; the time that the library prints for BattleHud also includes
 * switching the windows.
 */
#include <benchmark/benchmark.h>
#include <malloc.h>

#include <chrono>

#include "Engine/Core/Log.h"
#include "Hotfix/Adventure/LevelDefine.h"
#include "Hotfix/Adventure/LevelManagerComponent.h"
#include "Hotfix/Battle/Battle.h"
#include "Hotfix/Battle/BattleManagerComponent.h"
#include "Hotfix/Battle/Creature.h"
#include "Hotfix/Battle/Events.h"
#include "Hotfix/Battle/PictureStage.h"
#include "Hotfix/Core/Game.h"
#include "Hotfix/Player/PlayerPrefsHelper.h"
#include "Hotfix/Proto/battle.pb.h"
#include "Hotfix/UI/UIComponent.h"
#include "Tests/Support/Client.h"

// Battles with graphics.
namespace {

using namespace Hotfix;

struct Spectator {
    Client client;

    Spectator() {
        Engine::SetLogLevel(Engine::LogLevel::Warning);
        BattleManagerComponent::MakeShow = PictureStage::Make;
        client.LogIn();
    }
    // MakeShow is static and would outlive the client, so that later benchmarks in the same
    // program would get graphics too.
    ~Spectator() { BattleManagerComponent::MakeShow = nullptr; }

    void Fight() {
        // The request isn't awaited here. The client has to be stepped for the answer to arrive,
        // which Until does.
        LevelManagerComponent::Instance().SendBattleRequest(1001, LevelDefine::LEVEL_TYPE_MAIN).Forget();
        client.Until([] { return BattleManagerComponent::IsInBattle(); });
    }
    void Leave() {
        LevelManagerComponent::Instance().BattleEndHandle(LevelDefine::LEVEL_TYPE_MAIN);
        client.Until([&] { return client.Sees("UILevelChoose"); });
        client.Step(10);
    }
};

std::shared_ptr<const battle_result> SixAgainstSix(const battle_result& of) {
    auto result = std::make_shared<battle_result>(of);
    result->clear_units();
    result->clear_skill_commands();
    for (const int faction : {0, 1}) {
        // The first unit of each side serves as the model for all six. `of` must have a unit on
        // both sides, because the iterator is dereferenced without a check.
        const auto model = std::ranges::find(of.units(), faction, &battle_unit_info::faction);
        for (int place = 1; place <= 6; ++place) {
            battle_unit_info& unit = *result->add_units() = *model;
            // The ids run from 01 to 06 and from 11 to 16, so that no two copies share one.
            unit.set_sid(std::to_string(faction) + std::to_string(place));
            unit.set_pos(place);
        }
    }
    return result;
}

// Cost per frame of the HUD, 12 health bars and 30 floating numbers, without the graphics driver. The battle
// is paused. Target: 0.3 ms.
void BattleHud(benchmark::State& state) {
    Spectator spectator;
    Client& client = spectator.client;
    // Set before the fight starts, so that the battle hardly moves on while frames are measured.
    PlayerPrefsHelper::SetFloat(PlayerPrefsDefine::BATTLE_TIME_SCALE, 1e-6f);
    spectator.Fight();
    const auto result = SixAgainstSix(BattleManagerComponent::Instance().Config());
    // Starts the battle again with the 12 units, in place of the one the server sent.
    Game::EventSystem().Run(EventIdType::BATTLE_START, result);
    client.Until([&] { return client.Sees("UIBattleHUD"); });
    client.Step(100);
    const auto& battle = BattleManagerComponent::Instance();
    client.app.clock.timeScale = 0.001f;  // keeps the numbers from fading out

    const auto frame = [&] {
        const auto start = std::chrono::steady_clock::now();
        client.Step();
        return std::chrono::duration<double>(std::chrono::steady_clock::now() - start).count();
    };
    constexpr const char* windows[] = {"UIBattleHUD", "UIHp", "UIDamage"};
    const auto show = [&](bool isOn) {
        for (const char* const window : windows)
            UIComponent::Instance().Get(window)->RootObject->SetActive(isOn);
        // Lets the switch settle, so that the measured frame doesn't contain the cost of showing
        // or hiding the windows.
        client.Step(2);
    };
    std::vector<double> without, with;
    for (auto _ : state) {
        show(false);
        without.push_back(frame());
        show(true);
        // The numbers are created in the first iteration and stay for the others. 30 numbers over
        // 12 units give the first six units three each and the rest two.
        if (with.empty()) {
            for (int i = 0; i < 30; ++i) {
                const UIDmgStruct dmg{
                    .Target = battle.Battle().Logic.Teams()[static_cast<std::size_t>(i % 12)],
                    .Damage = 1000 + i};
                Game::EventSystem().Run(EventIdType::SHOW_DMG, &dmg);
            }
            client.Step(2);
        }
        with.push_back(frame());
    }
    // The median, at index 200 of 400 sorted times, isn't moved by a few slow frames as an average
    // would be.
    const auto middle = [](std::vector<double>& times) {
        std::ranges::sort(times);
        return times[times.size() / 2];
    };
    // These two counters show whether the scene was as intended: 12 units and 30 visible numbers.
    state.counters["units"] = static_cast<double>(battle.Battle().Logic.Teams().size());
    const auto& numbers = UIComponent::Instance().Get("UIDamage")->RootObject->Children();
    state.counters["numbers"] =
        static_cast<double>(std::ranges::count_if(numbers, &Engine::SceneObject::IsActive));
    // Medians of 5.3 ms with the windows and 5.0 ms without them give 0.3.
    state.counters["HUD ms"] = 1000 * (middle(with) - middle(without));
}
BENCHMARK(BattleHud)->Unit(benchmark::kMillisecond)->Iterations(400);

// Plays one battle after the other to its end. Memory must not grow.
void HundredBattles(benchmark::State& state) {
    Spectator spectator;
    PlayerPrefsHelper::SetFloat(PlayerPrefsDefine::BATTLE_TIME_SCALE, 10);
    const auto fight = [&] {
        spectator.Fight();
        spectator.client.Until([&] { return spectator.client.Sees("UIBattleVictory"); });
        spectator.Leave();
    };
    // The first battles fill caches that stay in memory, so they are played before the starting
    // value is taken.
    for (int i = 0; i < 5; ++i) fight();
    const std::size_t before = mallinfo2().uordblks;
    for (auto _ : state) fight();
    // The values are converted before the subtraction, because memory may also shrink and the
    // unsigned difference would wrap. 2,048 bytes more give 2.
    state.counters["grown KiB"] =
        (static_cast<double>(mallinfo2().uordblks) - static_cast<double>(before)) / 1024;
}
BENCHMARK(HundredBattles)->Unit(benchmark::kMillisecond)->Iterations(100);

}  // namespace
