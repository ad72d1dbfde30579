/*
 * Replays a battle and writes its course as lines of JSON, put together from strings. Trace
 * connects a Writer to the Battle as its watcher and runs frames until the battle is over.
 * Meanwhile OnTurnOver appends lines about the current state, and Finish adds the closing one. The
 * writing functions only read the battle, so they don't influence its course.
 */
#include "Practice/Replay/Trace.h"

#include "Hotfix/Battle/Battle.h"
#include "Hotfix/Battle/Creature.h"
#include "Hotfix/Battle/CreatureBuffComponent.h"
#include "Hotfix/Battle/CreatureRoundComponent.h"
#include "Hotfix/Core/Arithmetic.h"
#include "Hotfix/Proto/battle.pb.h"
#include "Model/Core/JsonHelper.h"

namespace Practice {

using namespace Hotfix;

namespace {

// Formats a range as "[1, 2, 3]", each element by `write`.
template <class Range, class Write>
std::string List(const Range& all, const Write& write) {
    std::string list = "[";
    for (const auto& each : all) list += (list.size() > 1 ? ", " : "") + write(each);
    return list + "]";
}

std::string Quoted(const std::string& text) { return Model::WriteJson({text}); }
// In quotes, so that JSON readers which store numbers as doubles don't round it.
std::string Random(const Battle& battle) {
    return "\"random\": \"" + std::to_string(battle.RandomState()) + "\"";
}

std::string WriteUnit(const Creature* unit) {
    const CreatureNumbers& data = unit->Data;
    const std::int64_t health = data.GetByKey(AttrKeyDefine::HP);
    std::string text = "[" + Quoted(unit->SId()) + ", " + std::to_string(health);
    for (const int key : {AttrKeyDefine::CT, AttrKeyDefine::ANGER})
        text += ", " + std::to_string(health > 0 ? data.GetByKey(key) : 0);
    text += ", " + std::to_string(data.GetByKey(AttrKeyDefine::BREAK));
    text += ", " + List(unit->Buffs->GetBuffList(), [&](const BattleBuff* buff) {
                // A buff that was added in round 3 with duration 2 has 3 + 2 - 4 = 1 turn left in
                // the unit's round 4.
                const int left = buff->AddRoundNum + buff->Duration - unit->Round->RoundNum();
                return "[" + std::to_string(buff->Buffid()) + ", " + std::to_string(left) + "]";
            });
    std::vector<int> parts;
    for (int part = 1; unit->IsBoss() && part <= AttrKeyDefine::MAX_PART; ++part) parts.push_back(part);
    return text + ", " + List(parts, [&](int part) { return std::to_string(data.GetPartHp(part)); }) + "]";
}

class Writer final : public BattleWatcher {
public:
    // Set by Trace after construction, because Battle's constructor needs the writer first. It has
    // to be set before Battle::Start, as OnTurnOver dereferences it.
    const Battle* battle = nullptr;
    std::string lines;

    void OnTurnOver() override {
        const BattleLogicComponent& logic = battle->Logic;
        // May be null, and a command may have no skill: the line then has an empty caster or skill
        // 0.
        const SkillCommand* turn = logic.Current();
        lines += "{\"turn\": " + std::to_string(logic.TurnCount()) +
                 ", \"caster\": " + Quoted(turn ? turn->Caster->SId() : "") +
                 ", \"skill\": " + std::to_string(turn && turn->Skill ? turn->Skill->Skillid : 0) + ", " +
                 WriteState(*battle) + "}\n";
    }

    void Finish(int winner) {
        std::vector<int> standing;
        for (const Creature* unit : battle->Logic.Teams()) {
            // Lists a side once, however many of its units live: living units of sides 1, 0 and 1
            // give [0, 1] after sorting.
            if (!unit->IsDead() && std::ranges::find(standing, unit->Faction()) == standing.end())
                standing.push_back(unit->Faction());
        }
        std::ranges::sort(standing);
        lines += "{\"winner\": " + std::to_string(winner) +
                 ", \"turns\": " + std::to_string(battle->Logic.TurnCount()) + ", " + Random(*battle) +
                 ", \"standing\": " + List(standing, [](int side) { return std::to_string(side); }) + "}\n";
    }
};

}  // namespace

// Returns JSON members without braces around them, so the caller has to place them inside an
// object.
std::string WriteState(const Battle& battle) {
    return Random(battle) + ", \"units\": " + List(battle.Logic.Teams(), WriteUnit);
}

std::string Trace(Model::ConfigTables& tables, const battle_result& result) {
    Stage stage;
    Writer writer;
    Battle battle(tables, result, stage, writer);
    writer.battle = &battle;
    battle.Start();
    while (!battle.IsOver()) battle.Frame();
    writer.Finish(result.win_faction());
    return std::move(writer.lines);
}

}  // namespace Practice
