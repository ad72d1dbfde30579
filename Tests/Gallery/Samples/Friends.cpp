/*
 * Opens the friend windows, including those of the friend boss. Most are shown directly with
 * invented arguments, but the friend list and the player information are opened by asynchronous
 * helpers, and the damage ranking needs an answer from the server first.
 */
#include "Hotfix/Social/FriendComponent.h"
#include "Hotfix/UI/UIComponent.h"
#include "Tests/Gallery/Samples.h"
#include "Tests/Support/Client.h"

using namespace Hotfix;

namespace {

UIComponent& Manager() { return UIComponent::Instance(); }

// The tids count up from 1010001 to 1010003, all with the same amount.
std::vector<reward_info> Rewards() {
    std::vector<reward_info> rewards(3);
    int tid = 1010001;
    for (reward_info& each : rewards) {
        each.set_type(2);
        each.set_tid(tid++);
        each.set_count(1500);
    }
    return rewards;
}

friend_boss_info Boss() {
    friend_boss_info boss;
    boss.set_tid(1);
    boss.set_hit_bloods(900);
    return boss;
}

const Sample friends{"UIFriend", [](Client& client) {
                         // Forget() drops the task instead of waiting for it, so the window may
                         // not exist yet when this returns. The next line waits until it does.
                         FriendHelper::OpenFriend(0).Forget();
                         client.Until([] { return Manager().Get("UIFriend") != nullptr; });
                     }};
// The id is too large for 32 bits. Naming the type keeps it the same on all platforms, where the
// literal alone could be long or long long.
const Sample mail{"UIFriendMail",
                  [](Client&) { Manager().Show("UIFriendMail", std::int64_t{100'000'000'001}); }};
const Sample enter{"UIFriendBossHeadEnter", [](Client&) {
                       Manager().Show("UIFriendBossHeadEnter", std::int64_t{100'000'000'001}, Boss());
                   }};
const Sample sweep{"UIFriendBossSweep",
                   [](Client&) { Manager().Show("UIFriendBossSweep", std::int64_t{100'000'000'001}, 1); }};
const Sample settlement{"UIFriendBossSettlement",
                        [](Client&) { Manager().Show("UIFriendBossSettlement", 1'234'567, Rewards()); }};
const Sample reward{"UIFriendBossReward", [](Client&) { Manager().Show("UIFriendBossReward", 2); }};
const Sample ranking{"UIFriendBossDamageRank", [](Client& client) {
                         const friend_point_rank_c2s request;
                         // The reply comes as a general message. The cast gives the window the
                         // concrete type, or null if another kind of reply arrived.
                         Manager().Show(
                             "UIFriendBossDamageRank",
                             std::dynamic_pointer_cast<const friend_point_rank_s2c>(client.Ask(request)));
                     }};
const Sample player{"UIPlayerInformation", [](Client& client) {
                        // As with the friend list, the window is opened by a task that isn't
                        // awaited, hence the wait for it.
                        FriendComponent::Instance().ShowPlayerInformation(100'000'000'001).Forget();
                        client.Until([] { return Manager().Get("UIPlayerInformation") != nullptr; });
                    }};

}  // namespace
