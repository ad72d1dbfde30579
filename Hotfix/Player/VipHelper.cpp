/*
 * Works out VIP benefits from the level in the player's record and the configured rows. Limits are
 * a base constant plus the row's share, while the other benefits come from the row alone. Nothing
 * is cached, so a new level counts from the next call on. The daily reward also depends on a timed
 * counter in the record.
 */
#include "Hotfix/Player/VipHelper.h"

#include "Hotfix/Config/ConfigComponent.h"
#include "Hotfix/Config/ConstHelper.h"
#include "Hotfix/Core/Arithmetic.h"
#include "Hotfix/Core/DaysComponent.h"
#include "Hotfix/Core/GameDefine.h"
#include "Hotfix/Net/TimeHelper.h"
#include "Hotfix/Player/PlayerComponent.h"
#include "Hotfix/Units/AttrKeyDefine.h"
#include "Model/Core/TimerComponent.h"

namespace Hotfix {
namespace {

// Null without a PlayerComponent, which makes the level 0 and leaves the daily reward unclaimed.
const PlayerInfoData* Info() {
    const auto* const player = PlayerComponent::InstanceOrNone();
    return player ? player->PlayerInfoData : nullptr;
}

// Callers read fields without a null check, which is why this uses GetOrEmpty. GetVipConfig and
// GetVipPrivilege return pointers that must be checked.
const vip_privilege& Privilege(int level) { return ConfigComponent::GetOrEmpty<vip_privilege>(level); }
const vip_privilege& Current() { return Privilege(VipHelper::Level()); }

}  // namespace

int VipHelper::Level() { return Info() ? Info()->VIPLevel() : 0; }
const vip_proto* VipHelper::GetVipConfig(int vipLv) { return ConfigComponent::Get<vip_proto>(vipLv); }
const vip_privilege* VipHelper::GetVipPrivilege(int vipLv) {
    return ConfigComponent::Get<vip_privilege>(vipLv);
}
bool VipHelper::IsMaxLevel(int level) {
    // A level above the maximum counts as the maximum, too.
    return level >= ConstHelper::GetConst(ConstProtoDefine::VIP_MAX_LEVEL);
}

int VipHelper::GetFriendUpperLimit(int vip) {
    // A base of 30 and a row with 10 give a limit of 40.
    return Arithmetic::Add(ConstHelper::GetConst(ConstProtoDefine::FRIENDS_LIMIT),
                           Privilege(vip).friends_limit);
}
int VipHelper::GetShopFreeRefreshMaxCount(int vipLevel) {
    return Arithmetic::Add(ConstHelper::GetConst(ConstProtoDefine::SHOP_FREE_LIMIT),
                           Privilege(vipLevel).shop_free_limit);
}
int VipHelper::GetPubDailyRefreshCount() {
    return Arithmetic::Add(ConstHelper::GetConst(ConstProtoDefine::BOUNTY_MAXIMUM_TASK_PER_DAY),
                           Current().bounty_maximum_task_per_day);
}

bool VipHelper::CurrentPubAutoFillIsOpen() { return Current().bounty_open > 0; }
bool VipHelper::TurntableDrawTenIsOpen() { return Current().drawTurntable_open > 0; }
int VipHelper::GetResLevelAddTimes() { return Current().buy_limit; }
int VipHelper::GetGoldShopAddPercent() { return Current().gold_add; }
int VipHelper::GetIdleDataAddPercent() { return Current().exp_add; }

bool VipHelper::VipDailyRewardReceived(int vipLevel) {
    const auto* const claim = Info() ? Info()->GetTtcData(AttrKeyDefine::PLAYER_VIP_DAILY_REWARD) : nullptr;
    // The counter's count is the level whose reward was claimed. If level 3 was claimed today and
    // the player then reaches level 4, 3 differs from 4, so the new level's reward is open on the
    // same day.
    return claim && claim->count == vipLevel && DaysComponent::DeviceToday().Has(claim->time);
}

Engine::Task<bool> VipHelper::HasVipReward() {
    co_await TimeHelper::Timer().WaitAsync(GameDefine::FRAME_TIME_MS);  // until the counter is updated, too
    const vip_proto* const row = GetVipConfig(Level());
    // The level is read after the wait, so a level gained during that frame is already considered.
    // Level 0 never has a reward, even if it has a row.
    if (Level() < 1 || !row || row->vip_daily_reward.empty()) co_return false;
    co_return !VipDailyRewardReceived(Level());
}

}  // namespace Hotfix
