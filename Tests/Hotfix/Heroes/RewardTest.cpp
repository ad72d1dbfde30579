/*
 * Opens the reward window in a running client, clicks its buttons and records in one string which
 * callbacks ran and in which order. The helper show() leaves the window open and ready for a
 * click, so each part of the test closes it before the next one. The client is stepped in between
 * because the window needs time before it reacts.
 */
#include "Hotfix/Heroes/UIRewardComponent.h"

#include <gtest/gtest.h>

#include "Hotfix/UI/UICells.h"
#include "Hotfix/UI/UIComponent.h"
#include "Model/Core/EventIdType.h"
#include "Model/Core/Game.h"
#include "Tests/Support/Client.h"

using namespace Hotfix;

namespace {

// An empty window, used to cover the reward window and uncover it again.
struct UISampleComponent : AUIBaseComponent {};

}  // namespace

TEST(Reward, TheWindowShowsWhatCameAndDoesWhatItsCallerWants) {
    Client client({.logic = [](Registry& registry) {
        AddWindow<UISampleComponent>(registry, {.covers = Covers::World, .blackBg = false});
    }});
    client.Until([] { return UIComponent::InstanceOrNone() != nullptr; });
    Model::Game::EventSystem().Run(Model::EventIdType::LoadingFinish);
    std::string done;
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
        // Three steps after opening, this click must still have no effect. After 20 more steps the
        // same click collects.
        client.Click("UIReward/btnCollect");
        EXPECT_EQ(done, "") << "it was collected before it was seen";
        client.Step(20);
        const UI& window = *UIComponent::Instance().Get("UIReward");
        EXPECT_EQ(window.Require<Text>("titleText").GetText(), "Found");
        return window.Require<SceneObject>("loopListObj")
            .GetAll<Button>(Engine::Including::ActiveOnly)
            .size();
    };
    EXPECT_EQ(show(4), 4u);
    client.Click("UIReward/btnCollect");
    // Collecting runs both callbacks, closing just the second. The exchange also empties the
    // string, which show() expects to find empty.
    EXPECT_EQ(std::exchange(done, {}), "collected closed ");
    client.Step(20);
    EXPECT_EQ(show(0), 0u);
    client.Click("UIReward/closeBtn");
    EXPECT_EQ(std::exchange(done, {}), "closed ");
    client.Step(20);
    const std::size_t seen = show(40);
    // It comes back with all that it showed.
    UIComponent::Instance().Show("UISample");
    client.Step(3);
    UIComponent::Instance().Hide("UISample");
    client.Step(3);
    EXPECT_EQ(UIComponent::Instance()
                  .Get("UIReward")
                  ->Require<SceneObject>("loopListObj")
                  .GetAll<Button>(Engine::Including::ActiveOnly)
                  .size(),
              seen);
    UIComponent::Instance().HideAll();
    // The callback ran once, for HideAll(). Being covered by the other window did not count as
    // closing.
    EXPECT_EQ(done, "closed ");
}
