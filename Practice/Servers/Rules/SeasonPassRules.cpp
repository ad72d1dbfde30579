#include "Practice/Servers/Rules/SeasonPassRules.h"

#include "Practice/Servers/Rules.h"

namespace Practice {

namespace {

struct SeasonPass {
    std::int64_t score = 0;
};

}  // namespace

void GiveSeasonScore(Player& player, std::int64_t count) { player.Of<SeasonPass>().score += count; }

void EnterSeasonPassRules(Rulebook&) {}

}  // namespace Practice
