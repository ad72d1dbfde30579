/*
 * Opens the mission windows for a player who has already made some progress. After builds the
 * function for each window and makes the shared progress on the practice server under a guard, so
 * it isn't added again for the next window. The licence adds its season points under a guard of
 * its own and then goes the same way.
 */
#include "Hotfix/Bag/ItemDefine.h"
#include "Hotfix/UI/UIComponent.h"
#include "Practice/Servers/Player.h"
#include "Tests/Gallery/Samples.h"
#include "Tests/Support/Client.h"

using namespace Hotfix;
using Practice::Deed;

namespace {

// Opens a window after some progress in all kinds of missions.
Sample::Show After(const char* window) {
    return [window](Client& client) {
        if (IsFirst(client, "missions")) {
            client.world.Game().Change([](Practice::Player& player) {
                player.Reached(Deed::Draw, 12);
                player.Reached(Deed::Victory, 2);
                player.Reached(Deed::IdleReward, 1);
                player.Reached(Deed::GearUpgrade, 3);
                player.Reached(Deed::PlayerLevel, 3);
                const auto points = player.possessions.Count(CurrencyDefine::AchievePoint);
                // Gives just what is lacking to reach 70 points: a player with 25 gets 45. The
                // cast is needed because a braced list allows no narrowing to int.
                player.Give({{CurrencyDefine::AchievePoint, static_cast<int>(70 - points)}}, nullptr);
            });
        }
        UIComponent::Instance().Show(window);
    };
}

const Sample dailyMission{"UIDailyMission", After("UIDailyMission")};
const Sample achievement{"UIAchievement", After("UIAchievement")};
const Sample licence{"UIAdventureLicense", [](Client& client) {
                         if (IsFirst(client, "season")) {
                             client.world.Game().Change([](Practice::Player& player) {
                                 player.Give({{CurrencyDefine::ApScore, 260}}, nullptr);
                             });
                         }
                         // After only builds a function, so it is called here at once with the
                         // client.
                         After("UIAdventureLicense")(client);
                     }};
const Sample achievementReward{"UIAchievementReward", After("UIAchievementReward")};

}  // namespace
