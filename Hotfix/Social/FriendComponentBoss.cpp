// The boss functions of FriendComponent: energy, search and fights.
#include "Hotfix/Adventure/BattleResultComponent.h"
#include "Hotfix/Adventure/LevelDefine.h"
#include "Hotfix/Adventure/SwitchSceneComponent.h"
#include "Hotfix/Adventure/TeamManagerComponent.h"
#include "Hotfix/Bag/GameResHelper.h"
#include "Hotfix/Bag/Trade.h"
#include "Hotfix/Battle/MonsterHelper.h"
#include "Hotfix/Config/ConfigComponent.h"
#include "Hotfix/Config/ConstHelper.h"
#include "Hotfix/Config/ConstProtoDefine.h"
#include "Hotfix/Config/Rows/Social.h"
#include "Hotfix/Core/EventIdType.h"
#include "Hotfix/Core/Game.h"
#include "Hotfix/Net/Ask.h"
#include "Hotfix/Net/TimeHelper.h"
#include "Hotfix/Player/PlayerComponent.h"
#include "Hotfix/Social/Events.h"
#include "Hotfix/Social/FriendComponent.h"
#include "Hotfix/UI/CountdownManagerComponent.h"
#include "Hotfix/UI/ShowSystemTips.h"
#include "Hotfix/UI/UIComponent.h"
#include "Hotfix/UI/UIEventComponent.h"
#include "Hotfix/Widgets/RedDotDataManager.h"

namespace Hotfix {
namespace {

constexpr const char* energyCountdownKey = "FriendEnergyCountdown";

void Notify(const WindowEvent<>& event) { UIEventComponent::Instance().Invoke(event); }

// Both ends of the range count: with {10, 20}, levels 10 and 20 suit and 21 doesn't. Fewer than
// two entries set no limit.
bool SuitsPlayer(int levelTid) {
    const auto& range = ConfigComponent::GetOrEmpty<friend_boss_level>(levelTid).friend_limit_level;
    const int level = PlayerHelper::GetPlayerLevel();
    return range.size() < 2 || (level >= range[0] && level <= range[1]);
}

}  // namespace

void FriendComponent::OpenView(const get_firend_s2c& view) {
    isViewOpen = true;
    recommendList.assign(view.players().begin(), view.players().end());
    lastSearchTime = view.last_serach_time();
    boss = view.boss_info();
    lastEnergyTime = 0;
    InitEnergy(view.power(), view.last_recovery_time());
    Notify(EventIdType::UPDATE_FRIEND_BOSS);
}

// Once isViewOpen is false, UpdateBoss drops what it gets. The countdown has to go too, or its
// callback would run InitEnergy on the cleared values. lastSearchTime is kept, as
// CanSearchBossRedDot still reads it.
void FriendComponent::ClearViewDataCache() {
    isViewOpen = false;
    recommendList.clear();
    energy = 0;
    lastEnergyTime = 0;
    CountdownManagerComponent::Instance().RemoveCountdown(energyCountdownKey);
}

int FriendComponent::EnergyUpperLimit() {
    return ConstHelper::GetConst(ConstProtoDefine::FRIEND_FORCE_LIMIT);
}

// The division rounds down: 7 energy at a cost of 3 allows 2 fights, and less energy than the cost
// allows none.
int FriendComponent::CurBossPveUpperLimit() const {
    const int cost = ConstHelper::GetConst(ConstProtoDefine::BATTLE_FRIEND_BOSS_COST);
    return cost > 0 ? energy / cost : 1;  // without a cost, one fight at a time
}

// Returns 0 while nothing regenerates, either because no time is known or because the energy is
// full. InitEnergy then starts no countdown.
std::int64_t FriendComponent::NextEnergyTime() const {
    if (lastEnergyTime == 0 || energy >= EnergyUpperLimit()) return 0;
    return lastEnergyTime + ConstHelper::GetConst(ConstProtoDefine::FRIEND_STRENGTH_EACH_REPLY);
}

// The server sends the energy and the time of its last regeneration. The client counts on from there.
void FriendComponent::InitEnergy(int newEnergy, std::int64_t lastRecoveryTime) {
    energy = newEnergy;
    lastEnergyTime = lastRecoveryTime;
    const int interval = ConstHelper::GetConst(ConstProtoDefine::FRIEND_STRENGTH_EACH_REPLY);
    const std::int64_t passed = TimeHelper::ServerNowSeconds() - lastEnergyTime;
    if (interval > 0 && passed >= interval && energy < EnergyUpperLimit()) {
        // Only whole intervals count, and no more than the limit leaves room for. With energy 3 of
        // 10, an interval of 600 and 1500 seconds passed, steps is min(2, 7) = 2 and energy
        // becomes 5.
        const auto steps = std::min(passed / interval, std::int64_t{EnergyUpperLimit()} - energy);
        energy = static_cast<int>(energy + steps);
        // Moves on by the intervals used, not to the present, so that a begun interval isn't lost:
        // in the example, 300 seconds stay credited.
        lastEnergyTime += steps * interval;
    }
    auto& countdowns = CountdownManagerComponent::Instance();
    countdowns.RemoveCountdown(energyCountdownKey);
    if (interval > 0 && NextEnergyTime() != 0) {
        // When the time is up, InitEnergy runs again on the component's own values. It adds the
        // step that is due and starts the next countdown, until the energy is full.
        countdowns.AddCountdown({.Key = energyCountdownKey, .EndTime = NextEnergyTime(), .OnFinish = [] {
                                     auto& self = Instance();
                                     self.InitEnergy(self.energy, self.lastEnergyTime);
                                 }});
    }
    Notify(EventIdType::UPDATE_FRIEND_ENERGY);
}

std::int64_t FriendComponent::NextSerachBossTime() const {
    return lastSearchTime + ConstHelper::GetConst(ConstProtoDefine::FRIEND_EXPLOR_INTERVAL_TIME);
}

// Ignored while the window is closed: opening it fetches the boss.
void FriendComponent::UpdateBoss(const friend_boss_info& newBoss) {
    if (!isViewOpen) return;
    boss = newBoss;
    Notify(EventIdType::UPDATE_FRIEND_BOSS);
}

Engine::Task<> FriendComponent::SearchBoss() {
    if (HadBoss()) co_return;
    if (TimeHelper::ServerNowSeconds() < NextSerachBossTime())
        co_return ShowSystemTips(LanguageKey::FRIEND_SEARCH_BOSS_CD_TIP);
    const search_welfare_c2s request;
    const auto reply = co_await Ask<search_welfare_s2c>(request);
    if (!reply) co_return;
    ShowRewards(reply->rewards());
    // Stored apart from UpdateBoss, which ignores the boss if the window was closed during the
    // request. The cooldown must hold in that case too.
    lastSearchTime = reply->last_serach_time();
    // A new message has hit_bloods at 0, so the found boss starts with full health.
    friend_boss_info found;
    found.set_tid(reply->boss_tid());
    UpdateBoss(found);
}

// The level range applies only to other players' bosses. Nothing is sent yet: the callback does
// that once the team is chosen, so SendBossFight has to check the boss again.
void FriendComponent::BossFight(Sid owner, int levelTid) {
    const bool isOwn = owner == FriendHelper::OwnSid();
    if (!isOwn && !SuitsPlayer(levelTid)) return ShowSystemTips(LanguageKey::FRIEND_FIGHT_BOSS_TIP_2);
    if (CurBossPveUpperLimit() < 1) return ShowSystemTips(LanguageKey::FRIEND_FIGHT_BOSS_TIP_1);
    if (isOwn && !HadBoss()) return ShowSystemTips(LanguageKey::FRIEND_FIGHT_BOSS_TIP_3);
    TeamHelper::OpenRoleTeamUI(LevelDefine::LEVEL_TYPE_FRIEND_BOSS,
                               [owner] { Instance().SendBossFight(owner).Forget(); });
}

Engine::Task<> FriendComponent::SendBossFight(Sid owner) {
    const bool isOwn = owner == FriendHelper::OwnSid();
    // The boss may have died, or the friend may be gone, while the player arranged his team.
    const friend_info* const other = GetFriend(owner);
    // The conditional spans the whole expression: for the own boss only HadBoss counts, while
    // another's needs an owner who is still a friend and a boss tid other than 0.
    if (isOwn ? !HadBoss() : !other || other->boss_info().tid() == 0)
        co_return ShowSystemTips(LanguageKey::FRIEND_FIGHT_BOSS_TIP_3);
    friend_boss_fight_c2s request;
    request.set_sid(owner);
    request.set_team(TeamDefine::TEAM_FRIEND_BOSS);
    BattleResultComponent::Instance().IsInBattle = true;  // a popup would cover the battle
    const auto reply = co_await Ask<friend_boss_fight_s2c>(request);
    // No battle follows a failed request, so the flag is taken back before the event has the
    // waiting UI checked.
    if (!reply) {
        BattleResultComponent::Instance().IsInBattle = false;
        Game::EventSystem().Run(EventIdType::CHECK_UI_WAITING_QUEUE);
        co_return;
    }
    InitEnergy(reply->power(), reply->last_recovery_time());
    SwitchSceneComponent::Instance().SetFriendBossCache(isOwn);
    settlement = {reply->damage(),
                  GameResHelper::FilterNullRewardList(reply->rewards(), GameResHelper::Order::Sorted)};
}

// Empties settlement before showing it, so that a second event can't show the same result again.
// Without a stored result nothing happens.
void FriendComponent::ShowSettlement() {
    if (!settlement) return;
    const Settlement shown = *std::exchange(settlement, std::nullopt);
    UIComponent::Instance().Show("UIFriendBossSettlement", shown.damage, shown.rewards);
}

// Not a pure query: during the cooldown it also passes the time at which the search is possible
// again to RedDotDataManager.
bool FriendHelper::CanSearchBossRedDot() {
    const auto& friends = FriendComponent::Instance();
    if (friends.HadBoss()) return false;
    const std::int64_t next = friends.NextSerachBossTime();
    if (TimeHelper::ServerNowSeconds() >= next) return true;
    RedDotDataManager::Instance().UpdateRedDotTime(RedDotDefine::TYPE_FRIEND_WELFARE, next);
    return false;
}

int FriendHelper::BossCase(int levelTid) {
    return At(ConfigComponent::GetOrEmpty<friend_boss_level>(levelTid).boss_born, 0);
}

// hit_bloods is the damage taken so far: 250 of 1000 leaves 0.75. Damage beyond the maximum gives
// 0, and the early return avoids a division by zero.
float FriendHelper::BossHealth(const friend_boss_info& boss) {
    const std::int64_t most = MonsterHelper::GetMonsterTrueHPByCaseId(BossCase(boss.tid()), 0);
    if (most <= 0) return 0;
    return std::clamp(static_cast<float>(most - boss.hit_bloods()) / static_cast<float>(most), 0.0f, 1.0f);
}

// Cuts decimals off instead of rounding: 0.756 becomes "75%", and a part below 0.01 becomes "0%".
std::string FriendHelper::PercentText(float part) {
    return std::to_string(static_cast<int>(part * 100)) + "%";
}

void UpdateFriendBossInfo_MsgHandler::Run(std::shared_ptr<const update_friend_boss_info_s2c> message) {
    FriendComponent::Instance().UpdateBoss(message->boss_info());
}

void FriendBossSettlementEvent::Run() { FriendComponent::Instance().ShowSettlement(); }

}  // namespace Hotfix
