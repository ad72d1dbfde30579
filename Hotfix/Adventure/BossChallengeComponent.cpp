/*
 * Keeps the player's progress through the boss levels, loads it from the server and answers
 * questions about it. Records are nested by level, then boss, then a set of broken parts; since a
 * level's record alone marks it as passed, lookups go through Find, which creates none. The list
 * of levels is separate and grows by whole chapters. The static helpers work on this shared
 * component, and those that wait for a reply fetch it afresh afterwards, because it may be gone by
 * then.
 */
#include "Hotfix/Adventure/BossChallengeComponent.h"
#include "Hotfix/Adventure/Events.h"
#include "Hotfix/Adventure/LevelDefine.h"
#include "Hotfix/Adventure/LevelHelper.h"
#include "Hotfix/Adventure/LevelManagerComponent.h"
#include "Hotfix/Bag/GameResHelper.h"
#include "Hotfix/Config/ConstHelper.h"
#include "Hotfix/Config/LanguageHelper.h"
#include "Hotfix/Config/LanguageKey.h"
#include "Hotfix/Core/Game.h"
#include "Hotfix/Net/Ask.h"
#include "Hotfix/Net/TimeHelper.h"
#include "Hotfix/Proto/idle.pb.h"
#include "Hotfix/Proto/levels.pb.h"
#include "Hotfix/UI/UIComponent.h"

namespace Hotfix {
namespace {

// Returns the part that stands for a pair: 2 and 3 are the front limbs, 4 and 5 the back limbs.
int PairOf(int part) { return part == 3 ? 2 : part == 5 ? 4 : part; }

bool IsOpen(int levelId) {
    return LevelHelper::IsLevelUnlock(levelId, LevelDefine::LEVEL_TYPE_BOSS_CHALLENGE);
}

}  // namespace

void BossChallengeData::UpdateData(int bossId, const std::vector<int>& parts) {
    // Merges into what is already recorded, so parts broken in earlier battles stay broken. Parts
    // {3, 2, 5} leave {2, 4} in an empty set, which GetBrokenPartCount counts as two.
    std::set<int>& broken = bossPartDatas[bossId];
    for (const int part : parts) broken.insert(PairOf(part));
}

bool BossChallengeData::IsPartBroken(int bossId, int part) const {
    const auto boss = bossPartDatas.find(bossId);
    return boss != bossPartDatas.end() && boss->second.contains(PairOf(part));
}

int BossChallengeData::GetBrokenPartCount(int bossId) const {
    const auto boss = bossPartDatas.find(bossId);
    return boss == bossPartDatas.end() ? 0 : static_cast<int>(boss->second.size());
}

void BossChallengeComponent::AddPassLevel(int levelId) {
    // Only a new record moves lastPassLevel; passing a recorded level again leaves it, and thus
    // NextLevel, unchanged.
    if (bossChallengeDatas.try_emplace(levelId).second) lastPassLevel = levelId;
}

void BossChallengeComponent::UpdateOneBossData(int levelId, int bossId, const std::vector<int>& brokenParts) {
    // Must come before the access by [], which would create the record itself, so that
    // lastPassLevel would miss the new level.
    AddPassLevel(levelId);
    bossChallengeDatas[levelId].UpdateData(bossId, brokenParts);
}

void BossChallengeComponent::UpdateBossChallengeData(int levelId, const Repeated<boss_part>& bossDatas) {
    // Needed although UpdateOneBossData does the same: a level with an empty list of bosses must
    // still count as passed.
    AddPassLevel(levelId);
    for (const boss_part& boss : bossDatas) {
        UpdateOneBossData(levelId, boss.tid(), {boss.parts().begin(), boss.parts().end()});
    }
}

const BossChallengeData* BossChallengeComponent::Find(int levelId) const {
    const auto found = bossChallengeDatas.find(levelId);
    return found == bossChallengeDatas.end() ? nullptr : &found->second;
}

bool BossChallengeComponent::IsBossPartBroken(int levelId, int bossId, int part) const {
    const BossChallengeData* level = Find(levelId);
    return level && level->IsPartBroken(bossId, part);
}

int BossChallengeComponent::GetBrokenPartCount(int levelId, int bossId) const {
    const BossChallengeData* level = Find(levelId);
    return level ? level->GetBrokenPartCount(bossId) : 0;
}

bool BossChallengeComponent::IsAllPartBroken(int levelId, int bossId,
                                             const std::vector<int>& showParts) const {
    // Also true if showParts is empty.
    return std::ranges::all_of(showParts, [&](int part) { return IsBossPartBroken(levelId, bossId, part); });
}

const std::vector<int>& BossChallengeComponent::GetBossChallengeLevelList() {
    const auto& maps = LevelHelper::GetAllMap();
    // Resumes at the first chapter not yet listed, so no chapter is added twice. The walk ends at
    // a chapter that has no boss levels or whose first one is closed, and the next call tries that
    // chapter again.
    for (; lastMapIndex < maps.size(); ++lastMapIndex) {
        const std::vector<int>& levels = maps[lastMapIndex]->boss_level;
        if (levels.empty() || !IsOpen(levels.front())) break;
        bossChallengeList.insert(bossChallengeList.end(), levels.begin(), levels.end());
    }
    return bossChallengeList;
}

void BossChallengeComponent::UpdateIdleData(int levelId) {
    idleLevel = levelId;
    Game::EventSystem().Run(EventIdType::CHANGE_BOSSCHALLENGE_IDLE_LEVEL);
}

void BossChallengeComponent::UpdateIdleTime(int time) {
    idleTime = time;
    Game::EventSystem().Run(EventIdType::CHANGE_BOSSCHALLENGE_IDLE_LEVEL);
}

Engine::Task<> BossChallengeComponent::SendGetLevelDataRequest() {
    const Ref<BossChallengeComponent> self = this;
    // A second caller waits here while a request is running, then finds inited set and leaves. If
    // that request failed, inited is still false and the caller sends its own. The component may
    // be disposed during the wait, so self is checked before a member is read.
    co_await AsyncMutex::Unlocked(mutex);
    if (!self || inited) co_return;
    const AsyncMutex::Guard guard(mutex);
    const get_level_boss_info_c2s request;
    const auto reply = co_await Ask<get_level_boss_info_s2c>(request);
    if (!self || !reply) co_return;
    for (const boss_level& level : reply->levels())
        UpdateBossChallengeData(level.level_tid(), level.bosses());
    LevelManagerComponent::Instance().UpdateTickets(LevelDefine::LEVEL_TYPE_BOSS_CHALLENGE, *reply);
    inited = true;
}

std::vector<int> BossChallengeHelper::GetShowList(int levelId) {
    const auto& levels = BossChallengeComponent::Instance().GetBossChallengeLevelList();
    constexpr auto shown = std::ptrdiff_t{BossChallengeDefine::SHOW_LEVEL_NUM};
    const auto selected = std::ranges::find(levels, levelId);
    const std::ptrdiff_t position = selected == levels.end() ? -1 : selected - levels.begin();
    // The row ends just behind the selected level, but holds four levels where the list has them.
    // With 8 levels, position 5 gives end 6 and start 2, so indexes 2 to 5; position 1 gives 0 to
    // 3. An unknown level has position -1 and gets the first four. A shorter list is returned
    // whole.
    const std::ptrdiff_t end = std::min(std::max(position + 1, shown), std::ssize(levels));
    return {levels.begin() + std::max<std::ptrdiff_t>(0, end - shown), levels.begin() + end};
}

bool BossChallengeHelper::IsHaveNewLevelUnLock() {
    auto& challenge = BossChallengeComponent::Instance();
    // A chapter enters the list as a whole once its first level is open, so the other levels need
    // their own check.
    return std::ranges::any_of(challenge.GetBossChallengeLevelList(),
                               [&](int level) { return !challenge.IsPassLevel(level) && IsOpen(level); });
}

int BossChallengeHelper::GetNewLevel() {
    int newest = 0;
    for (const int level : BossChallengeComponent::Instance().GetBossChallengeLevelList()) {
        if (IsOpen(level)) newest = std::max(newest, level);
    }
    return newest;
}

bool BossChallengeHelper::IsSystemOpen() { return IsOpen(BossChallengeDefine::FIRST_LEVEL_ID); }

bool BossChallengeHelper::HasIdleReward() {
    // With a start of 1000 and an interval of 60, 1060 still gives false and 1061 true, whereas
    // IsIdleRewardFull is already true at its limit. The 64-bit operand keeps the sum from
    // overflowing an int.
    return TimeHelper::ServerNowSeconds() >
           BossChallengeComponent::Instance().IdleTime() +
               std::int64_t{ConstHelper::GetConst(ConstProtoDefine::BOSSCHALLENGE_REWARD_ADD_SECOND)};
}

bool BossChallengeHelper::IsIdleRewardFull() {
    return TimeHelper::ServerNowSeconds() >=
           BossChallengeComponent::Instance().IdleTime() +
               std::int64_t{ConstHelper::GetConst(ConstProtoDefine::LINE_OFF_TIME)};
}

Engine::Task<bool> BossChallengeHelper::SendGetBossChallengeInfoRequest() {
    const get_hang_level_boss_info_c2s request;
    const auto reply = co_await Ask<get_hang_level_boss_info_s2c>(request);
    auto* challenge = BossChallengeComponent::InstanceOrNone();
    if (!challenge || !reply) co_return false;
    challenge->UpdateIdleData(reply->level());
    challenge->UpdateIdleTime(reply->time());
    co_return true;
}

Engine::Task<> BossChallengeHelper::SendChangeIdleLevel(int levelId) {
    take_boss_level_hang_reward_c2s request;
    request.set_level(levelId);
    const auto reply = co_await Ask<take_boss_level_hang_reward_s2c>(request);
    auto* challenge = BossChallengeComponent::InstanceOrNone();
    if (!challenge || !reply) co_return;
    // Read before UpdateIdleTime overwrites it: the reward window is given the start of the period
    // just collected.
    const int since = challenge->IdleTime();
    challenge->UpdateIdleData(levelId);
    challenge->UpdateIdleTime(static_cast<int>(TimeHelper::ServerNowSeconds()));
    const auto rewards = GameResHelper::FilterNullRewardList(reply->rewards(), GameResHelper::Order::Sorted);
    if (rewards.empty()) {
        Game::EventSystem().Run(EventIdType::ShowSystemTips,
                                LanguageHelper::Get(LanguageKey::REWARD_CLICK_WAIT));
        co_return;
    }
    UIComponent::Instance().Show("UILevelReward", rewards, nullptr,
                                 int{LevelDefine::LEVEL_TYPE_BOSS_CHALLENGE}, since);
}

}  // namespace Hotfix
