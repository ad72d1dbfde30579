/*
 * Turns a bounty's config and server ids into conditions, and picks heroes who meet them. AutoFill
 * gives each hero a bit mask of the conditions met, sorts the heroes from weak to strong, and lets
 * Next choose one hero per slot. Each choice clears the bits it covers, until the slots are full.
 */
#include "Hotfix/Tavern/PubRules.h"

#include <bit>

namespace Hotfix {
namespace {

struct Candidate {
    int position;
    std::int64_t weight;
    std::uint32_t matches;  // a bit for each condition that the hero meets
    bool isChosen = false;
};

// Returns the hero to choose next for these open conditions and free places, or null.
Candidate* Next(std::vector<Candidate>& candidates, std::uint32_t open, int places) {
    Candidate* best = nullptr;
    int bestCount = 0;
    const Candidate* last = nullptr;
    for (Candidate& each : candidates) {
        if (each.isChosen) continue;
        // Nothing is left to meet, so the first unchosen hero will do; the list is sorted by
        // weight, which makes this the weakest.
        if (open == 0) return &each;
        const std::uint32_t covers = each.matches & open;
        if (covers == 0) continue;
        // A hero with the same weight and mask as the one just looked at can't improve the choice.
        if (last && last->weight == each.weight && last->matches == each.matches) continue;
        last = &each;
        const int count = std::popcount(covers);
        // Strictly greater, so the weaker hero wins a tie.
        if (count > bestCount) {
            best = &each;
            bestCount = count;
        }
        // If there is a place for each open condition, take the weakest hero who meets any of them.
        if (covers == open || std::popcount(open) <= places) break;
    }
    return best;
}

}  // namespace

std::vector<PubTaskCondition> PubRules::Conditions(const bounty_task& proto, std::vector<int> ids) {
    constexpr int firstClass = 100;
    std::vector<PubTaskCondition> conditions;
    if (proto.task_star > 0) conditions.push_back({CONDITION_STAR, proto.task_star});
    for (const int id : ids) conditions.push_back({id < firstClass ? CONDITION_RACE : CONDITION_CLASS, id});
    // Orders by type, then id. Equal sets of conditions therefore look the same, whatever order
    // the server sent.
    std::ranges::sort(conditions);
    return conditions;
}

bool PubRules::IsMatchCondition(const PubTaskCondition& condition, const PubRoleData& role) {
    switch (condition.type) {
        case CONDITION_STAR:
            return role.star >= condition.id;
        case CONDITION_RACE:
            return role.race == condition.id;
        case CONDITION_CLASS:
            return role.cls == condition.id;
        default:
            return false;
    }
}

std::optional<std::vector<int>> PubRules::AutoFill(const std::vector<PubTaskCondition>& conditions, int slots,
                                                   const std::vector<PubRoleData>& roles) {
    constexpr std::size_t mostConditions = 31;
    // The limit keeps the shifts below within 32 bits.
    if (std::ssize(roles) < slots || conditions.size() > mostConditions) return std::nullopt;
    std::vector<Candidate> candidates;
    for (const PubRoleData& role : roles) {
        // Star counts most: star 5, race 3 and class 102 give 500402.
        Candidate& each = candidates.emplace_back(
            static_cast<int>(candidates.size()),
            role.star * std::int64_t{100000} + role.race * std::int64_t{100} + role.cls, 0u);
        for (std::size_t i = 0; i < conditions.size(); ++i) {
            if (IsMatchCondition(conditions[i], role)) each.matches |= 1u << i;
        }
    }
    std::ranges::stable_sort(candidates, {}, &Candidate::weight);

    // One bit for each condition; three conditions give 7.
    std::uint32_t open = (1u << conditions.size()) - 1;
    std::vector<int> chosen;
    while (std::ssize(chosen) < slots) {
        // Take star 5 and race 3 as conditions, and heroes C (star 3, race 3), A (star 5, race 1)
        // and B (star 5, race 3). With two slots, C is chosen, then A. With one slot, C and A
        // cover one condition each, so B is chosen for covering both.
        Candidate* const next = Next(candidates, open, slots - static_cast<int>(chosen.size()));
        if (!next) return std::nullopt;
        next->isChosen = true;
        open &= ~next->matches;
        chosen.push_back(next->position);
    }
    // The slots ran out before the conditions did.
    if (open != 0) return std::nullopt;
    return chosen;
}

}  // namespace Hotfix
