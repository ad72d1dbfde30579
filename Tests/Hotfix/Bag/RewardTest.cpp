/*
 * Shows the reward window in a simulated client, clicks its buttons and checks what it displays
 * and which callbacks run. The callbacks append to one shared string, so their order can be
 * checked by comparing text. That string has to be emptied before the window is shown again,
 * because the show helper expects it to be empty.
 */
#include "Hotfix/Bag/Windows/UIRewardComponent.h"

#include <gtest/gtest.h>

#include "Hotfix/UI/UIComponent.h"
#include "Tests/Support/Client.h"

using namespace Hotfix;

namespace {

// Has no behaviour of its own and is registered only to cover the reward window and uncover it
// again.
struct UISampleComponent : AUIBaseComponent {};

}  // namespace

TEST(Reward, TheWindowListsRewardsAndRunsItsCallbacks) {
    Client client({.logic = [](Registry& registry) {
        AddWindow<UISampleComponent>(registry, {.covers = Covers::World, .blackBg = false});
    }});
    client.LogIn();
    std::string done;
    // The callback outlives this call, so it copies the pointer and refers only to the string.
    const auto note = [&](const char* what) {
        return UIRewardComponent::Action([&done, what] { done += std::string(what) + " "; });
    };
    const auto show = [&](int count) {
        reward_info gold;
        gold.set_type(2);
        gold.set_tid(1010001);
        gold.set_count(5);
        const UIRewardComponent::Rewards rewards(static_cast<std::size_t>(count), gold);
        UIComponent::Instance().Show("UIReward", rewards, "Found", note("closed"), note("collected"));
        client.Step(3);
        client.finger.Click(client.Part("UIReward/btnCollect"));
        EXPECT_EQ(done, "") << "rewards can't be collected before they are shown";
        EXPECT_TRUE(client.Shows("UIReward"));
        EXPECT_EQ(client.Text("UIReward/titleText"), "Found");
        return client.Count("UIReward/loopListObj");
    };
    EXPECT_EQ(show(4), 4);
    client.Click("UIReward/btnCollect");
    EXPECT_EQ(std::exchange(done, {}), "collected closed ");
    EXPECT_EQ(show(0), 0);
    client.Click("UIReward/closeBtn");
    EXPECT_EQ(std::exchange(done, {}), "closed ");
    EXPECT_EQ(show(40), 40);
    // The window still shows its rewards after another one has covered it.
    const auto seen = [&] {
        return client.Part("UIReward/loopListObj").GetAll<Button>(Engine::Including::ActiveOnly).size();
    };
    // The count is compared with itself, not with 40, so the test doesn't depend on how many
    // entries are active at once.
    const std::size_t before = seen();
    UIComponent::Instance().Show("UISample");
    client.Step(3);
    UIComponent::Instance().Hide("UISample");
    client.Step(3);
    EXPECT_EQ(seen(), before);
    UIComponent::Instance().HideAll();
    EXPECT_EQ(done, "closed ");
}
