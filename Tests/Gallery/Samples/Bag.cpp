/*
 * Opens the bag and its item windows. Samples that depend on owned items call Collect first, which
 * gives them to the player on the practice server and waits until the client has them as well. The
 * others get all they need as arguments and leave the player alone.
 */
#include "Hotfix/Bag/ItemComponent.h"
#include "Hotfix/Bag/Windows/UIRewardComponent.h"
#include "Hotfix/UI/UIComponent.h"
#include "Practice/Servers/Player.h"
#include "Tests/Gallery/Samples.h"
#include "Tests/Support/Client.h"

using namespace Hotfix;

namespace {

UIComponent& Manager() { return UIComponent::Instance(); }

// Fills the player's bag.
void Collect(Client& client) {
    // This item stands for the whole gift. If it is there, nothing is given again, so a reopened
    // window shows the same amounts.
    if (client.Owns(1061001) > 0) return;
    client.world.Game().Change([](Practice::Player& player) {
        player.Give({{1050101, 99},
                     {1050102, 3},
                     {1050103, 840},
                     {1050201, 2},
                     {1050007, 27},
                     {1050008, 48},
                     {1061001, 190},
                     {1061002, 40},
                     {1061003, 14},
                     {1061004, 7},
                     {1063001, 4},
                     {4002013, 1},
                     {4001022, 1},
                     {7000103, 1}},
                    nullptr);
    });
    // The gift is made on the server's side, so the client learns of it later. Without this wait,
    // the callers could look for items that it doesn't know yet.
    client.Until([&] { return client.Owns(1061001) > 0; });
}

// The tid should be one that Collect gives, since the window also gets the sid of the owned item.
void ShowInfo(Client& client, int tid) {
    Collect(client);
    // The sid is looked up here, after Collect has returned, and not by the caller.
    Manager().Show("UIItemInfo", tid, ItemComponent::Instance().GetItemSidByTid(tid));
}

const Sample samples[]{
    {"UIBag",
     [](Client& client) {
         Collect(client);
         Manager().Show("UIBag");
     }},
    {"UIItemInfo", [](Client& client) { ShowInfo(client, 1050101); }},
    {"UIItemObtainWay", [](Client&) { Manager().Show("UIItemObtainWay", 1050101); }},
    {"UIItemUse", [](Client&) { Manager().Show("UIItemUse", 1061001, std::int64_t{3}); }},
    {"UIItemSell", [](Client&) { Manager().Show("UIItemSell", 1050101, std::int64_t{99}); }},
    {"UIItemSelect",
     [](Client& client) {
         // The list of items is read from the client, so it must have been filled before.
         Collect(client);
         Manager().Show("UIItemSelect", nullptr, ItemComponent::Instance().GetEnchantItems());
     }},
    {"UIItemListTip",
     [](Client&) {
         std::vector<reward_info> rewards;
         // Only the tid is set; type and count keep their defaults.
         for (const int tid : {1010001, 1010004, 1050101, 4002013, 1061002})
             rewards.emplace_back().set_tid(tid);
         Manager().Show("UIItemListTip", rewards);
     }},
};

// Unlike the tip above, this window gets complete rewards, with type and count.
const Sample reward{
    "UIReward", [](Client&) {
        UIRewardComponent::Rewards rewards;
        for (const auto& [tid, count] : {std::pair{1010001, 5000}, {1010002, 100}, {1050101, 3}}) {
            auto& reward = rewards.emplace_back();
            reward.set_type(2);
            reward.set_tid(tid);
            reward.set_count(count);
        }
        UIComponent::Instance().Show("UIReward", rewards);
    }};

}  // namespace
