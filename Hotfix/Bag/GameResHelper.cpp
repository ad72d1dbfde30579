/*
 * Answers questions about what the player owns and can pay, finds the icon and quality of a
 * resource, and prepares the rewards of a reply for display. Amounts come from the bag through
 * GetItemNum, on which the cost checks and the messages about missing items build. The class keeps
 * no state and doesn't change the bag.
 */
#include "Hotfix/Bag/GameResHelper.h"

#include "Hotfix/Bag/ItemComponent.h"
#include "Hotfix/Bag/ItemDefine.h"
#include "Hotfix/Bag/ItemHelper.h"
#include "Hotfix/Bag/ItemSort.h"
#include "Hotfix/Config/ConfigComponent.h"
#include "Hotfix/Config/LanguageHelper.h"
#include "Hotfix/Core/Arithmetic.h"
#include "Hotfix/Core/Helpers.h"
#include "Hotfix/Core/Log.h"
#include "Hotfix/Heroes/RoleHelper.h"
#include "Hotfix/Proto/player.pb.h"
#include "Hotfix/Res/AtlasComponent.h"
#include "Hotfix/UI/UI.h"

namespace Hotfix {

std::int64_t GameResHelper::GetItemNum(int tid) { return ItemComponent::Instance().GetItemCount(tid); }
std::int64_t GameResHelper::GetPlayerCoinNum() { return GetItemNum(CurrencyDefine::Gold); }
std::int64_t GameResHelper::GetPlayerDiamondNum() { return GetItemNum(CurrencyDefine::Diamond); }
std::int64_t GameResHelper::GetUnLocateRoleExp() { return GetItemNum(CurrencyDefine::RoleExp); }
std::string GameResHelper::GetPlayerCoinNumStr() { return NumHelper::GetNumStrWithKM(GetPlayerCoinNum()); }
std::string GameResHelper::GetPlayerDiamondNumStr() {
    return NumHelper::GetNumStrWithKM(GetPlayerDiamondNum());
}

std::int64_t GameResHelper::GetResNum(int resType, int resId) {
    if (resType == ResourceDefine::ITEM) return GetItemNum(resId);
    Log::Error("[GameResHelper.GetResNum] Resource Type Error! resType:" + std::to_string(resType));
    return 0;
}

bool GameResHelper::CheckItemCost(const std::vector<int>& item) {
    return CheckItemCost(At(item, 0), At(item, 1));
}

bool GameResHelper::CheckItemCost(const RowList& itemsGroup) {
    // An empty group costs nothing and passes.
    return std::ranges::all_of(itemsGroup, [](const std::vector<int>& item) { return CheckItemCost(item); });
}

std::int64_t GameResHelper::GetItemNumAfter(int tid, int fromLevel, int toLevel,
                                            const std::function<const RowList&(int)>& costOf) {
    // Owning 100, with costs of 20 at level 4 and 30 at level 5, going from 4 to 6 leaves 50. The
    // cost of toLevel itself isn't counted, and the full amount is returned if toLevel isn't above
    // fromLevel.
    std::int64_t left = GetItemNum(tid);
    for (int level = fromLevel; level < toLevel; ++level)
        left = Arithmetic::Subtract(left, SumOf(costOf(level), tid));
    return left;
}

std::string GameResHelper::GetItemsNotEnoughMsg(const RowList& itemsGroup) {
    return GetItemsNotEnoughMsg(itemsGroup, GetItemNum);
}

std::string GameResHelper::GetItemsNotEnoughMsg(const RowList& itemsGroup,
                                                const std::function<std::int64_t(int)>& owned) {
    std::string message;
    for (const auto& item : itemsGroup) {
        // Owning exactly the amount is enough.
        if (owned(At(item, 0)) >= At(item, 1)) continue;
        if (!message.empty()) message += ",";
        message += LanguageHelper::Get(LanguageKey::ITEM_NOT_ENOUGH, ItemHelper::GetItemName(At(item, 0)));
    }
    return message;
}

Engine::Sprite* GameResHelper::GetResIcon(UI& ui, int resType, int resId) {
    if (resType == ResourceDefine::ITEM)
        return ui.AtlasComponent().GetItemSprite(ConfigComponent::GetOrEmpty<item_proto>(resId).c_res_name);
    if (resType != ResourceDefine::ROLE) return nullptr;
    // The head picture depends on the stars as well as the hero, so they are read from his row
    // first.
    const int star = ConfigComponent::GetOrEmpty<role_proto>(resId).star;
    const role_model_res* const model = RoleHelper::GetRoleRes(resId, star);
    return model ? ui.AtlasComponent().GetRoleHeadSprite(model->c_role_icon) : nullptr;
}

int GameResHelper::GetResQuality(int resType, int resId) {
    if (resType == ResourceDefine::ITEM) return ConfigComponent::GetOrEmpty<item_proto>(resId).c_quality;
    if (resType == ResourceDefine::ROLE) return ConfigComponent::GetOrEmpty<role_proto>(resId).quality;
    // Other resources get a default quality instead of an error.
    return CommonQuality::GREEN;
}

int GameResHelper::RewardToItem(const reward_info& reward) {
    switch (reward.type()) {
        case ResourceDefine::PLAYER_EXP:
            return CurrencyDefine::PlayerExp;
        case ResourceDefine::ITEM:
            return reward.tid();
        case ResourceDefine::AP_EXP:
            return CurrencyDefine::ApScore;
    }
    return 0;
}

std::vector<reward_info> GameResHelper::FilterNullRewardList(const Repeated<reward_info>& serverList,
                                                             Order order) {
    std::vector<reward_info> rewards;
    // Each reward is copied, so that the changes below don't touch the server's message.
    for (reward_info reward : serverList) {
        if (reward.type() == ResourceDefine::PLAYER_EXP || reward.type() == ResourceDefine::AP_EXP) {
            // The tid must be set before the type: RewardToItem switches on the type, and once
            // that is ITEM it would just return the old tid.
            reward.set_tid(RewardToItem(reward));
            reward.set_type(ResourceDefine::ITEM);
        }
        // Converted rewards count as items here, so experience with a count of 0 is dropped as
        // well. Types that are neither items nor heroes pass through unchanged, even if their tid
        // or count is 0.
        const bool isKnown = reward.type() == ResourceDefine::ITEM || reward.type() == ResourceDefine::ROLE;
        if (isKnown && (reward.tid() == 0 || reward.count() == 0)) continue;
        rewards.push_back(std::move(reward));
    }
    if (order == Order::Sorted) SortHelper::Sort(rewards, SortHelper::SortReward);
    return rewards;
}

}  // namespace Hotfix
