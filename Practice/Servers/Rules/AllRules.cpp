/*
 * Fills one rulebook with the rules of many features, by passing it to their functions one after
 * another. A feature takes part through two lines: its declaration and its call in EnterAllRules.
 */
#include "Practice/Servers/Rules.h"

namespace Practice {

// Declaring these functions here saves a header for each feature. The price is that the compiler
// can't compare them with their definitions: a different name, parameter list or namespace shows
// up only when the program is linked.
void EnterLoginRules(Rulebook& rules);
void EnterLobbyRules(Rulebook& rules);
void EnterHeroRules(Rulebook& rules);
void EnterBagRules(Rulebook& rules);
void EnterGearRules(Rulebook& rules);
void EnterFusionRules(Rulebook& rules);
void EnterBattleRules(Rulebook& rules);
void EnterExploreRules(Rulebook& rules);
void EnterModesRules(Rulebook& rules);
void EnterPveMapRules(Rulebook& rules);
void EnterShopsRules(Rulebook& rules);
void EnterVipRules(Rulebook& rules);
void EnterDrawsRules(Rulebook& rules);
void EnterTurntableRules(Rulebook& rules);
void EnterTavernRules(Rulebook& rules);
void EnterMissionsRules(Rulebook& rules);
void EnterAchievementsRules(Rulebook& rules);
void EnterSeasonPassRules(Rulebook& rules);
void EnterActivitiesRules(Rulebook& rules);
void EnterFriendsRules(Rulebook& rules);
void EnterMailRules(Rulebook& rules);
void EnterBoardRules(Rulebook& rules);
void EnterCommentsRules(Rulebook& rules);
void EnterGuideRules(Rulebook& rules);
void EnterCheatsRules(Rulebook& rules);

// The calls run in the order written, on the same rulebook. EnterAdventureRules isn't among them,
// as it also needs a PlayerState.
void EnterAllRules(Rulebook& rules) {
    EnterLoginRules(rules);
    EnterLobbyRules(rules);
    EnterHeroRules(rules);
    EnterBagRules(rules);
    EnterGearRules(rules);
    EnterFusionRules(rules);
    EnterBattleRules(rules);
    EnterExploreRules(rules);
    EnterModesRules(rules);
    EnterPveMapRules(rules);
    EnterShopsRules(rules);
    EnterVipRules(rules);
    EnterDrawsRules(rules);
    EnterTurntableRules(rules);
    EnterTavernRules(rules);
    EnterMissionsRules(rules);
    EnterAchievementsRules(rules);
    EnterSeasonPassRules(rules);
    EnterActivitiesRules(rules);
    EnterFriendsRules(rules);
    EnterMailRules(rules);
    EnterBoardRules(rules);
    EnterCommentsRules(rules);
    EnterGuideRules(rules);
    EnterCheatsRules(rules);
}

}  // namespace Practice
