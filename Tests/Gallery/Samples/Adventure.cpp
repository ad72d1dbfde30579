/*
 * Opens the windows around levels with made-up but plausible data. Two of them appear by sending
 * the main level to its idle state, the others are shown directly or through a helper, after the
 * state they need has been set.
 */
#include "Hotfix/Adventure/LevelDefine.h"
#include "Hotfix/Adventure/LevelManagerComponent.h"
#include "Hotfix/Adventure/MainLevelComponent.h"
#include "Hotfix/Adventure/Windows/UILevelTimesBuyComponent.h"
#include "Hotfix/Net/TimeHelper.h"
#include "Hotfix/Proto/player.pb.h"
#include "Hotfix/UI/UIComponent.h"
#include "Tests/Gallery/Samples.h"
#include "Tests/Support/Client.h"

using namespace Hotfix;

namespace {

// Constructing the elements registers them; nothing reads the array itself.
const Sample samples[]{
    {"UILevelChoose",
     [](Client& client) {
         MainLevelComponent::Instance().GotoIdle();
         client.Shows("UILevelChoose");  // with its scene
     }},
    {"UISceneName",  // of the current level
     [](Client& client) {
         MainLevelComponent::Instance().GotoIdle();
         client.Shows("UISceneName");
     }},
    {"UIMapInformation", [](Client&) { UIComponent::Instance().Show("UIMapInformation", 1); }},
    {"UIStartVorrim", [](Client&) { UIComponent::Instance().Show("UIStartVorrim", 1001); }},
    {"UILevelReward",
     [](Client&) {
         std::vector<reward_info> rewards;
         // The first pair is spelled out because the element type can't be deduced from braces
         // alone.
         for (const auto& [tid, count] :
              {std::pair{1010001, 5000}, {1010003, 100}, {1050007, 2}, {1010004, 300}, {1050103, 4}}) {
             // This reference is valid until the next emplace_back, which may move the elements.
             auto& reward = rewards.emplace_back();
             reward.set_type(2);
             reward.set_tid(tid);
             reward.set_count(count);
         }
         MainLevelComponent::Instance().AddPassLevel(1001);
         // 5025 seconds ago, which makes a duration of 1 hour, 23 minutes and 45 seconds.
         const int since = static_cast<int>(TimeHelper::ServerNowSeconds()) - 5025;
         UIComponent::Instance().Show("UILevelReward", rewards, nullptr, int{LevelDefine::LEVEL_TYPE_MAIN},
                                      since);
     }},
    {"UILevelTimesBuy",
     [](Client&) {
         // The ticket is updated before the purchase window opens, with the server's time instead
         // of the local clock.
         LevelManagerComponent::Instance().UpdateTicket(LevelDefine::LEVEL_TYPE_BOSS_CHALLENGE, 1,
                                                        static_cast<int>(TimeHelper::ServerNowSeconds()));
         UITicketGroupComponent::OpenBuy(LevelDefine::LEVEL_TYPE_BOSS_CHALLENGE);
     }},
};

}  // namespace
