/*
 * Holds the level, start time and heroes of the main idle run and collects its rewards. Replies
 * from the server pass through the Refresh methods; RefreshTime raises the refresh event, so a new
 * level has to be stored before it is called. IdleHelper grades the reward box by the start time
 * and renews that time after collecting.
 */
#include "Hotfix/Adventure/IdleManagerComponent.h"
#include "Hotfix/Adventure/Events.h"
#include "Hotfix/Adventure/LevelDefine.h"
#include "Hotfix/Adventure/TeamData.h"
#include "Hotfix/Bag/GameResHelper.h"
#include "Hotfix/Config/ConstHelper.h"
#include "Hotfix/Net/Ask.h"
#include "Hotfix/Net/TimeHelper.h"
#include "Hotfix/Proto/idle.pb.h"
#include "Hotfix/UI/UIComponent.h"

namespace Hotfix {

int IdleManagerComponent::IdleRewardAddSecond() {
    return ConstHelper::GetConst(ConstProtoDefine::IDLE_REWARD_ADD_SECOND);
}

void IdleManagerComponent::RefreshTime(int time) {
    startTime = time;
    Game::EventSystem().Run(EventIdType::IDLE_REFRESH);
}

void IdleManagerComponent::RefreshIdleInfo(int newLevelId, int time) {
    levelId = newLevelId;
    RefreshTime(time);
}

void IdleManagerComponent::RefreshIdleTeam(std::vector<hang_member> members) {
    if (!members.empty()) hangMembers = std::move(members);
}

std::vector<TeamMemberData> IdleManagerComponent::GetAllTeamMembers() const {
    std::vector<TeamMemberData> members;
    for (const hang_member& member : hangMembers) {
        members.push_back({"", member.tid(), member.pos(), member.star()});
    }
    return members;
}

Engine::Task<bool> IdleManagerComponent::SendGetHangInfoRequest() {
    const Ref<IdleManagerComponent> self = this;
    const get_hang_level_common_info_c2s request;
    const auto reply = co_await Ask<get_hang_level_common_info_s2c>(request);
    if (!self || !reply) co_return false;
    // For level 0 the stored level and time stay and no event is raised, but the team is still
    // updated if the reply has members.
    if (reply->level() != 0) RefreshIdleInfo(reply->level(), reply->time());
    RefreshIdleTeam({reply->members().begin(), reply->members().end()});
    co_return true;
}

int IdleHelper::GetIdleRewardState(std::int64_t& deltaTime) {
    deltaTime = TimeHelper::ServerNowSeconds() - IdleManagerComponent::Instance().GetIdleTime();
    const auto& stages = LevelDefine::LEVELCHOOSE_TIME_STAGE;
    // Finds the first stage above deltaTime and steps back by one: 75 seconds stop at 300, index
    // 3, so the state is 2. Exactly 60 also gives 2. A start in the future gives -1, which max
    // lifts to 0.
    const auto later = std::ranges::upper_bound(stages, deltaTime);
    return std::max(0, static_cast<int>(later - std::begin(stages)) - 1);
}

Engine::Task<bool> IdleHelper::SendGetRewardRequest(Collected callback, int state,
                                                    std::function<void()> showAction) {
    const take_common_level_hang_reward_c2s request;
    const auto reply = co_await Ask<take_common_level_hang_reward_s2c>(request);
    auto* idle = IdleManagerComponent::InstanceOrNone();
    if (!idle || !reply) co_return false;
    // Counts as success, but no window opens, the start time stays and callback isn't called.
    if (reply->rewards().empty()) co_return true;
    const auto rewards = GameResHelper::FilterNullRewardList(reply->rewards(), GameResHelper::Order::Sorted);
    // Captures copies, as the window may close after this coroutine has ended.
    const std::function<void()> onClose = [=] {
        if (callback) callback(state, rewards);
    };
    // Saved before RefreshTime replaces it, since the window is given the start of the collected
    // period.
    const int since = idle->GetIdleTime();
    idle->RefreshTime(reply->time());
    UIComponent::Instance().Show("UILevelReward", rewards, onClose, int{LevelDefine::LEVEL_TYPE_MAIN}, since,
                                 showAction);
    co_return true;
}

}  // namespace Hotfix
