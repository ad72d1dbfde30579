#include "Hotfix/Bag/Windows/UIRewardComponent.h"
#include "Hotfix/UI/UIComponent.h"
#include "Tests/Gallery/Samples.h"

using namespace Hotfix;

namespace {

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
