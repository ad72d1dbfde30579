/*
 * Opens the windows before and after a battle with an invented result. Battle() builds the
 * statistics, which are recorded in BattleResultComponent before a result window opens, while
 * rewards and level are passed as arguments. No battle has to be fought for this.
 */
#include "Hotfix/Adventure/BattleResultComponent.h"
#include "Hotfix/Bag/ItemDefine.h"
#include "Hotfix/Core/Helpers.h"
#include "Hotfix/Proto/battle.pb.h"
#include "Hotfix/Proto/player.pb.h"
#include "Hotfix/UI/UIComponent.h"
#include "Hotfix/Units/AttrKeyDefine.h"
#include "Hotfix/Units/BattleDefine.h"
#include "Tests/Gallery/Samples.h"
#include "Tests/Support/Client.h"

using namespace Hotfix;

namespace {

// Arguments are taken by value, so a string literal arrives as a plain const char*, and
// temporaries such as the rewards are moved on instead of copied.
template <class... A>
void Open(const char* window, A... arguments) {
    UIComponent::Instance().Show(window, std::move(arguments)...);
}

std::vector<reward_info> Rewards() {
    std::vector<reward_info> rewards(3);
    // Needs as many entries as there are rewards, because the loop below uses one index for both.
    const int tids[] = {CurrencyDefine::Gold, CurrencyDefine::RoleExp, CurrencyDefine::Diamond};
    for (std::size_t i = 0; i < rewards.size(); ++i) {
        rewards[i].set_type(ResourceDefine::ITEM);
        rewards[i].set_tid(tids[i]);
        // Gives 120, 240 and 360, so that the amounts can be told apart.
        rewards[i].set_count(static_cast<int>(120 * (i + 1)));
    }
    return rewards;
}

// Won by five against two.
battle_result Battle() {
    battle_result result;
    result.set_level_id(1001);
    result.set_level_type(1);
    for (const int tid : {1001, 1002, 1003, 1004, 1005, 2, 3}) {
        // The numbers decide the side: 1001 to 1005 are ours, 2 and 3 are the enemies.
        const bool isOurs = tid > 1000;
        battle_unit_info& unit = *result.add_units();
        unit.set_sid(std::to_string(tid));
        unit.set_tid(tid);
        unit.set_faction(isOurs ? BattleDefine::FACTION_1 : BattleDefine::FACTION_2);
        for (const int key : {AttrKeyDefine::STAR, AttrKeyDefine::LEVEL}) {
            props& each = *unit.add_props();
            each.set_k(key);
            each.set_v(3);
        }
        // Entries are tied to their unit by the sid alone, so it must be set before this is
        // called.
        const auto count = [&](battle_data_count& entry, int number) {
            entry.set_sid(unit.sid());
            entry.set_num(number);
        };
        // The totals match: ours deal 260,000 * (1 + 2 + 3 + 4 + 5) = 3,900,000, which is what two
        // enemies suffer at 1,950,000 each. Theirs is 2 * 90,000 = 180,000, or 5 * 36,000.
        count(*result.add_dpscount(), isOurs ? 260'000 * (tid % 10) : 90'000);
        // One unit heals; the others still get an entry, with zero.
        count(*result.add_curecount(), tid == 1004 ? 84'000 : 0);
        count(*result.add_suffercount(), isOurs ? 36'000 : 1'950'000);
    }
    return result;
}

const Sample samples[]{
    {"UIBattleStart", [](Client&) { Open("UIBattleStart", "Morgrath the Green"); }},
    {"UIBuffTips", [](Client&) { Open("UIBuffTips", 1); }},
    {"UIBattleVictory",
     [](Client&) {
         BattleResultComponent::Instance().RecordBattleData(Battle());
         // The level and its type repeat those in Battle().
         Open("UIBattleVictory", Rewards(), 1001, 1);
     }},
    {"UIBattleData",
     [](Client&) {
         // This window gets no arguments, so the battle must be recorded first.
         BattleResultComponent::Instance().RecordBattleData(Battle());
         Open("UIBattleData");
     }},
    {"UIBattleFail",
     [](Client&) {
         // The same won battle provides the statistics here.
         BattleResultComponent::Instance().RecordBattleData(Battle());
         Open("UIBattleFail", 1001, 1);
     }},
};

}  // namespace
