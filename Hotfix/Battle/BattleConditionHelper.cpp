/*
 * Turns the text of a condition into parts once, then checks them against a unit whenever a
 * decision is needed. The constructor splits the text, and Parse reads each piece with Take. A
 * piece that can't be read stays in the list as UNREADABLE, so that it counts as false instead of
 * vanishing. DecideParts follows the order of the text and stops as soon as the answer is fixed.
 */
#include "Hotfix/Battle/BattleConditionHelper.h"

#include <charconv>

#include "Engine/Scene/Fields.h"
#include "Hotfix/Battle/Battle.h"
#include "Hotfix/Battle/Creature.h"
#include "Hotfix/Battle/CreatureBattleEffectComponent.h"
#include "Hotfix/Battle/CreatureBuffComponent.h"
#include "Hotfix/Core/Arithmetic.h"
#include "Hotfix/Core/Log.h"

namespace Hotfix {

using namespace Arithmetic;

namespace {

constexpr int UNREADABLE = -1;

// Removes an integer, spaces around it and one of the characters in `ends` from the start of the text.
bool Take(std::string_view& text, int& number, std::string_view ends) {
    const std::size_t end = text.find_first_of(ends);
    if (end == text.npos) return false;
    const std::string_view digits = Engine::Trim(text.substr(0, end));
    // The text moves on even if the number turns out to be invalid, so callers must stop at the
    // first failure.
    text.remove_prefix(end + 1);
    const auto [last, error] = std::from_chars(digits.data(), digits.data() + digits.size(), number);
    return error == std::errc{} && last == digits.data() + digits.size();
}

}  // namespace

BattleCondition::BattleCondition(std::string_view text) {
    if (text.empty()) return;
    // A single '&' makes it the joiner for the whole text. In "0(300)|3(5)&4(1)" the first piece
    // is then "0(300)|3(5)", which Parse rejects.
    any = text.find('&') == text.npos;
    const char joiner = any ? '|' : '&';
    // `<=` admits the empty piece after a trailing joiner, so that it's reported as unreadable.
    for (std::size_t start = 0; start <= text.size();) {
        const std::size_t end = std::min(text.find(joiner, start), text.size());
        parts.push_back(Parse(text.substr(start, end - start)));
        start = end + 1;
    }
    const auto unreadable = [](const Part& part) { return part.kind == UNREADABLE; };
    if (std::ranges::any_of(parts, unreadable)) {
        Log::Error("battle_effect_proto: the condition \"" + std::string(text) + "\" can't be read");
    }
}

BattleCondition::Part BattleCondition::Parse(std::string_view text) {
    Part part{UNREADABLE, 0, 0};
    int kind = UNREADABLE;
    text = Engine::Trim(text);
    // The first ')' must be the last character. From "1(0,500)" this takes the kind 1 and leaves
    // "0,500)" for the two limits.
    if (text.find(')') + 1 != text.size() || !Take(text, kind, "(")) return part;
    // Ignore surplus numbers.
    const bool readable = kind == HP_RATE ? Take(text, part.first, ",") && Take(text, part.second, ",)")
                                          : Take(text, part.first, ",)");
    if (readable) part.kind = kind;
    return part;
}

bool BattleCondition::DecideParts(int key, Creature& unit) const {
    for (const Part& part : parts) {
        // With '|' the first true part decides, with '&' the first false one. For
        // "1(0,500)&0(300)" a unit at 60% health fails the first part, so no random number is
        // drawn; swapping the parts would draw one.
        if (Holds(part, key, unit) == any) return any;
    }
    return !any;
}

bool BattleCondition::CanEnd() const {
    return std::ranges::any_of(parts,
                               [](const Part& part) { return part.kind == CHANCE || part.kind == COUNT; });
}

bool BattleCondition::Holds(const Part& part, int key, Creature& unit) {
    switch (part.kind) {
        case CHANCE:
            return unit.Battle->Random(1000) < part.first;
        case HP_RATE: {
            const float rate = ToFloat(unit.Data.GetByKey(AttrKeyDefine::HP)) /
                               ToFloat(unit.Data.GetByKey(AttrKeyDefine::MAX_HP));
            return rate >= static_cast<float>(part.first) / 1000.0f &&
                   rate <= static_cast<float>(part.second) / 1000.0f;
        }
        case DEAD_COUNT:
            return unit.Battle->Logic.DeadCount(unit.Faction()) > part.first;
        case HAS_BUFF:
            return unit.Buffs->HasBuff(part.first);
        case HAS_FLAG:
            return unit.Buffs->HasBuffWithFlag(part.first);
        case CLASS:
            return !unit.IsBoss() && unit.ClassId() == part.first;
        case COUNT:
            return unit.Effects->CountTrigger(key, part.first);
        default:
            // Unreadable parts end here: one makes an '&' condition false as a whole, while the
            // other parts of a '|' condition can still hold.
            return false;
    }
}

}  // namespace Hotfix
