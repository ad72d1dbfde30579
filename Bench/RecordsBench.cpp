/*
 * Measures work on the player's records: taking in the items and heroes of a login, recomputing
 * one hero's attributes, and sorting the roster by fight power. Records builds the data from the
 * practice tables and keeps it as protocol messages. Apply hands them to the item and role
 * components, which the last two benchmarks need before they can read a hero. LoginBatch makes
 * that same step its subject.
 */
#include <benchmark/benchmark.h>

#include "Engine/Core/Application.h"
#include "Hotfix/Bag/ItemComponent.h"
#include "Hotfix/Config/ConfigComponent.h"
#include "Hotfix/Core/Game.h"
#include "Hotfix/Heroes/HeroSort.h"
#include "Hotfix/Heroes/RoleAttrHelper.h"
#include "Hotfix/Heroes/RoleComponent.h"
#include "Model/Core/Game.h"
#include "Model/UI/UIEventComponent.h"
#include "Practice/Pack/Tables.h"
#include "Practice/Servers/Possessions.h"

// The player's records, with the practice world's tables. Targets: 30 ms for the data of a login, 20
// microseconds for the attributes of a hero.
namespace {

using namespace Hotfix;

// Owns the application, the components and the messages of one benchmark. The constructor adds the
// configuration first, because choosing item types reads its tables.
struct Records {
    Engine::Application app{{.time = Engine::Clock::Mode::Stepped}};
    std::vector<role_info> heroes;
    std::vector<item_info> items;

    Records() {
        // The tables are built once and owned by the function object, which then serves both the
        // game's configuration and the separate tables for Possessions.
        const Model::ReadAsset read = [assets = Practice::BuildTables(Practice::ContentFolder() / "Tables")](
                                          const std::string& name) { return assets.at(name); };
        Model::Game::Scene().AddComponent<Model::UIEventComponent>();
        Model::Game::Scene().AddComponent<Model::ConfigComponent>(read);
        Game::Scene().AddComponent<RoleComponent>();

        // 2,000 items and fragments, 1,000 pieces of gear, and 300 heroes with five pieces each
        std::vector<int> things, equipment;
        for (const item_proto* row : ConfigComponent::GetAll<item_proto>()) {
            (row->type == 4 ? equipment : things).push_back(row->Id);
        }
        for (int i = 0; i < 3000; ++i) {
            item_info& item = items.emplace_back();
            item.set_sid("item " + std::to_string(i));
            const auto& kinds = i < 1000 ? equipment : things;
            // Goes through the kinds in turn and starts again at the end, so both lists need at
            // least one row.
            item.set_tid(kinds[static_cast<std::size_t>(i) % kinds.size()]);
            item.set_count(1);
            item.set_lv(i % 10);
        }
        Model::ConfigTables tables(read);
        Practice::Possessions player(tables);
        for (int i = 0; i < 300; ++i) {
            // Cycles through eight hero types, 1001 to 1008, with the last argument going from 1
            // to 90.
            role_info& hero = heroes.emplace_back(player.AddHero(1001 + i % 8, 5, 1 + i % 90));
            for (int part = 0; part < 5; ++part) {
                hero.add_equips()->set_pos(part + 1);
                // The remainder keeps the sid among the 1,000 pieces of gear, items 0 to 999. Hero
                // 3 wears items 15 to 19, and hero 200 starts again at item 0. The index works
                // because the entry was added just before, to a hero that comes without equips.
                hero.mutable_equips(part)->set_equip_sid("item " + std::to_string((i * 5 + part) % 1000));
            }
        }
    }
    ~Records() {
        // Closes both games before the member app is destroyed.
        Game::Close();
        Model::Game::Close();
    }
    void Apply() {
        // Items go first, since the heroes refer to their gear by sid.
        ItemComponent::Instance().UpdateItems({items.begin(), items.end()});
        RoleComponent::Instance().UpdateRolesData({heroes.begin(), heroes.end()});
    }
};

void LoginBatch(benchmark::State& state) {
    Records records;
    // Converted before the loop, so copying the vectors into protocol fields isn't timed.
    const google::protobuf::RepeatedPtrField<item_info> items{records.items.begin(), records.items.end()};
    const google::protobuf::RepeatedPtrField<role_info> heroes{records.heroes.begin(), records.heroes.end()};
    for (auto _ : state) {
        ItemComponent::Instance().UpdateItems(items);
        RoleComponent::Instance().UpdateRolesData(heroes);
        // Discards the filled components outside the timing. Otherwise later iterations would
        // update existing records instead of taking in new ones.
        state.PauseTiming();
        Game::Scene().RemoveComponent<RoleComponent>();
        Game::Scene().RemoveComponent<ItemComponent>();
        Game::Scene().AddComponent<RoleComponent>();
        state.ResumeTiming();
    }
}
BENCHMARK(LoginBatch)->Unit(benchmark::kMillisecond)->Iterations(10);

void RecomputeHero(benchmark::State& state) {
    Records records;
    records.Apply();
    const CreatureData& hero = *RoleComponent::Instance().GetRoleList().back();
    // The simulation works on this copy, and the hero from the roster is passed along as a
    // constant.
    CreatureData& preview = RoleHelper::CopyRoleData(RoleHelper::CreateRoleData("preview"), hero);
    for (auto _ : state) RoleHelper::SimulateCalculateRoleAttr(preview, hero, 80);
}
BENCHMARK(RecomputeHero)->Unit(benchmark::kMicrosecond);

void SortByFightPower(benchmark::State& state) {
    Records records;
    records.Apply();
    const auto roster = RoleComponent::Instance().GetRoleList();
    int computed = 0;
    for (auto _ : state) {
        // Sorting changes the list, so each iteration starts from a fresh copy in the original
        // order.
        auto heroes = roster;
        SortHelper::Sort(heroes, [&computed](const CreatureData& hero) {
            ++computed;
            return SortHelper::Descending(RoleAttrHelper::RoleFightAttriMath(hero, hero.SkillList()));
        });
    }
    // A value of 1 means that the fight power is computed once per hero and sort. Computing it
    // inside the comparisons would give a much higher number.
    state.counters["computed per hero"] =
        static_cast<double>(computed) / static_cast<double>(state.iterations() * std::ssize(roster));
}
BENCHMARK(SortByFightPower)->Unit(benchmark::kMicrosecond);

}  // namespace
