/*
 * Collects idle rewards from main and boss levels with a server call that answers at once, and
 * checks the reward window and the restarted idle time. AnswerWith prepares the reply, and the
 * next request consumes it within the same call, so no frames have to pass.
 */
#include <gtest/gtest.h>

#include "Hotfix/Adventure/BossChallengeComponent.h"
#include "Hotfix/Adventure/IdleManagerComponent.h"
#include "Hotfix/Adventure/LevelManagerComponent.h"
#include "Hotfix/Core/EventIdType.h"
#include "Hotfix/Core/Game.h"
#include "Hotfix/Net/Ask.h"
#include "Hotfix/Net/TimeHelper.h"
#include "Hotfix/Proto/idle.pb.h"
#include "Hotfix/UI/UIComponent.h"
#include "Tests/Support/Windows.h"

using namespace Hotfix;

namespace {

// Has nothing to wait for, so a request that awaits it finishes before Forget returns.
Engine::Task<MessagePointer> Answer(MessagePointer reply) { co_return reply; }

// Lets later requests succeed with this reply until it is called again. With 0 gold the reply
// carries no reward at all.
template <class Reply>
void AnswerWith(Reply reply, int gold) {
    reply.set_code(200);
    if (gold > 0) {
        reward_info& reward = *reply.add_rewards();
        reward.set_tid(1010001);
        reward.set_type(2);
        reward.set_count(gold);
    }
    // The reply is captured by value, because the parameter is gone by the time a request is made.
    gameServerCall = [=](const google::protobuf::Message&) {
        return Answer(std::make_shared<const Reply>(reply));
    };
}

}  // namespace

TEST(IdleRewards, CollectingShowsThemAndRestartsTheirTime) {
    Windows windows;
    Game::Scene().AddComponent<LevelManagerComponent>();
    auto& idle = IdleManagerComponent::Instance();
    auto& challenge = BossChallengeComponent::Instance();
    idle.RefreshIdleInfo(101, 5);

    take_common_level_hang_reward_s2c common;
    common.set_time(70);
    AnswerWith(common, 0);
    IdleHelper::SendGetRewardRequest(nullptr, 1, nullptr).Forget();
    // The reply does carry the time 70, but without rewards the old 5 must stay.
    EXPECT_EQ(idle.GetIdleTime(), 5) << "nothing was taken";
    const auto isShown = [] { return UIComponent::Instance().Get("UILevelReward") != nullptr; };
    EXPECT_FALSE(isShown());
    AnswerWith(common, 50);
    IdleHelper::SendGetRewardRequest(nullptr, 1, nullptr).Forget();
    EXPECT_EQ(idle.GetIdleTime(), 70);
    EXPECT_TRUE(isShown());
    UIComponent::Instance().Hide("UILevelReward");

    AnswerWith(take_boss_level_hang_reward_s2c(), 50);
    BossChallengeHelper::SendChangeIdleLevel(2002).Forget();
    EXPECT_TRUE(isShown());
    EXPECT_EQ(challenge.IdleLevel(), 2002);
    // The clock may move on between the request and this line, so 2 s are allowed.
    EXPECT_LE(std::abs(challenge.IdleTime() - TimeHelper::ServerNowSeconds()), 2);
}
