/*
 * Opens the windows of the boss, level and tower modes. Progress is written straight into the
 * client's components and not made on the practice server, so it is there as soon as the window
 * opens. Two of the boss windows are reached by clicking buttons in the main one.
 */
#include "Hotfix/Adventure/BossChallengeComponent.h"
#include "Hotfix/Adventure/MainLevelComponent.h"
#include "Hotfix/Adventure/TowerManagerComponent.h"
#include "Hotfix/UI/UIComponent.h"
#include "Tests/Gallery/Samples.h"
#include "Tests/Support/Client.h"

using namespace Hotfix;

namespace {

// Two levels are done, and parts of the first boss were broken.
void ShowBosses(Client&) {
    MainLevelComponent::Instance().AddPassLevel(1006);
    // All records are set before the window opens, so it finds them when it is first drawn.
    auto& challenge = BossChallengeComponent::Instance();
    challenge.UpdateOneBossData(2001, 211, {1, 3});
    challenge.AddPassLevel(2002);
    challenge.UpdateIdleData(2001);
    UIComponent::Instance().Show("UIBossChallenge", 2002);
}

const Sample samples[]{
    {"UIBossChallenge", ShowBosses},
    {"UIBossLevelChoose",
     [](Client& client) {
         // The button belongs to the boss window, which has to be open first.
         ShowBosses(client);
         client.Click("UIBossChallenge/bossBtn");
     }},
    {"UIBossRewardDisplay",
     [](Client& client) {
         ShowBosses(client);
         client.Click("UIBossChallenge/rewardBtn");
     }},
    {"UIBossInfoStory",
     [](Client&) {
         UIComponent::Instance().Show("UIBossInfoStory",
                                      std::string("He sleeps below the grove, and wakes hungry."));
     }},
    {"UILevelInfo", [](Client&) { UIComponent::Instance().Show("UILevelInfo", 1003); }},
    {"UITowerMain",
     [](Client&) {
         TowerManagerComponent::Instance().AddPassLevel(3004);
         UIComponent::Instance().Show("UITowerMain");
     }},
    {"UITowerSingleBossInfo", [](Client&) { UIComponent::Instance().Show("UITowerSingleBossInfo", 3001); }},
};

}  // namespace
