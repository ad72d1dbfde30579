/*
 * Fills the friend list and handles gifts between friends and the way to their bosses. The list
 * holds only sids: both rendering and clicks look the friend up again in FriendComponent, so a row
 * never works with an outdated record. Gifts are sent through GiveAndGetGift, for one friend from
 * a cell or for many from the one-key button, and the view is redrawn by Refresh when the window
 * hears that the friends have changed. Hearts and energy have their own update methods, because
 * they also change without the list.
 */
#include "Hotfix/Social/Windows/UIFriendListViewComponent.h"

#include "Hotfix/Bag/GameResHelper.h"
#include "Hotfix/Bag/ItemDefine.h"
#include "Hotfix/Battle/MonsterHelper.h"
#include "Hotfix/Config/LanguageHelper.h"
#include "Hotfix/Net/TimeHelper.h"
#include "Hotfix/UI/ShowSystemTips.h"
#include "Hotfix/UI/TextHelper.h"
#include "Hotfix/UI/UIComponent.h"

namespace Hotfix {

void UIFriendAcquaintanceInfoComponent::Show(const friend_info& info) {
    const player_info& player = info.friend_();
    head->SetInfo(player.img(), FriendHelper::LevelOf(player),
                  [sid = player.sid()] { FriendComponent::Instance().ShowPlayerInformation(sid).Forget(); });
    nameTxt->SetText(TextHelper::AsTyped(player.player_name()));
    timeTxt->SetText(TimeHelper::GetPastTimeTextByTimestamp(player.last_login_time()));
    // The positive status concerns the player's gift to this friend, and 0 means that it can still
    // be given. The passive one concerns the friend's gift: at 0 there is none and the button is
    // hidden, and once collected the button stays visible but gray.
    Enable(*giveBtn, info.positive_gift_status() == 0);
    getBtn->Owner().SetActive(info.passive_gift_status() != 0);
    Enable(*getBtn, info.passive_gift_status() != FriendDefine::GIFT_COLLECTED);
    const friend_boss_info& boss = info.boss_info();
    // A tid of 0 means that the friend has no boss. The button is switched before the return, so
    // that a reused cell doesn't keep the boss of its previous friend.
    bossBtn->SetActive(boss.tid() != 0);
    if (boss.tid() == 0) return;
    bossIconImg->SetSprite(MonsterHelper::GetBossHeadSpriteById(FriendHelper::BossCase(boss.tid()), mUI()));
    bossHpBar->SetValue(FriendHelper::BossHealth(boss));
}

// Graying alone would leave the button clickable, so both are changed together.
void UIFriendAcquaintanceInfoComponent::Enable(Button& button, bool isEnabled) {
    gray->SetAllGray(button.Owner(), !isEnabled);
    button.SetInteractable(isEnabled);
}

void UIFriendListViewComponent::Awake() {
    Say({{"oneKeyTxt", LanguageKey::FRIEND_LIST_ONE_KEY_DEAL_GIFT}});
    emptyTip->SetText(LanguageHelper::Get(LanguageKey::FRIEND_LIST_NULL_TIP));
    OnClick("oneKeyBtn", [this] { GiveAndGetAll(); });
    list->OnCellRender = [](UIFriendAcquaintanceInfoComponent& cell, std::int64_t sid) {
        // A friend can be removed between filling the list and drawing the cell; the cell is then
        // left as it is.
        if (const auto* const info = FriendComponent::Instance().GetFriend(sid)) cell.Show(*info);
    };
    list->OnCellClick = [this](UIFriendAcquaintanceInfoComponent& cell, SceneObject& button,
                               std::int64_t sid) { ClickCell(cell, button, sid); };
}

void UIFriendListViewComponent::Show() {
    list->RemoveAll();  // scroll back to the top
    Refresh();
}

void UIFriendListViewComponent::Refresh() {
    const auto& friends = FriendComponent::Instance().GetAllFriends();
    std::vector<std::int64_t> sids;
    for (const friend_info& each : friends) sids.push_back(each.friend_().sid());
    // Reads `sids` before it is moved into the list below.
    emptyTip->SetActive(sids.empty());
    friendNumbTxt->SetText(
        TextHelper::GetTextWithDivision(std::ssize(friends), FriendComponent::FriendUpperLimit()));
    list->RefreshCells(std::move(sids));  // keep the place: friends come and go at any time
    UpdateHeart();
    UpdateEnergy();
}

void UIFriendListViewComponent::UpdateHeart() {
    heartTxt->SetText(std::to_string(GameResHelper::GetItemNum(CurrencyDefine::FriendHeart)));
}

void UIFriendListViewComponent::UpdateEnergy() {
    const auto& friends = FriendComponent::Instance();
    energyTxt->SetText(
        TextHelper::GetTextWithDivision(friends.EnergyCache(), FriendComponent::EnergyUpperLimit()));
    // Also replaces the previous countdown if the energy is full.
    CountDown({.EndTime = friends.NextEnergyTime(), .OnTick = [this](int left) {
                   const auto prefix = LanguageHelper::Get(LanguageKey::FRIEND_WELFARE_ENERGY_RECOVERY);
                   // At 0 the text is cleared rather than showing a finished countdown.
                   energyCountdownTxt->SetText(left == 0 ? "" : TimeHelper::FormatSeconds(left, prefix));
               }});
}

void UIFriendListViewComponent::ClickCell(const UIFriendAcquaintanceInfoComponent& cell,
                                          const SceneObject& button, std::int64_t sid) {
    auto& friends = FriendComponent::Instance();
    const auto* const info = friends.GetFriend(sid);
    // The friend may have been removed since the cell was drawn.
    if (!info) return;
    if (cell.IsGiveButton(button)) {
        // The friend limit doubles as the limit for gifts, counted separately for giving and
        // collecting.
        if (friends.CurGiveGiftTime() >= friends.FriendUpperLimit())
            return ShowSystemTips(LanguageKey::FRIEND_GIVE_GIFT_REACH_LIMIT);
        // The first list holds the friends to give to, the second those to collect from; a click
        // on a cell fills just one of them.
        friends.GiveAndGetGift({sid}, {}).Forget();
    } else if (cell.IsGetButton(button)) {
        if (friends.CurGetGiftTime() >= friends.FriendUpperLimit())
            return ShowSystemTips(LanguageKey::FRIEND_GET_GIFT_REACH_LIMIT);
        friends.GiveAndGetGift({}, {sid}).Forget();
    } else if (cell.IsBossButton(button)) {
        // The order must match what UIFriendBossHeadEnterComponent::OnShow reads: the sid, then
        // the boss.
        UIComponent::Instance().Show("UIFriendBossHeadEnter", sid, info->boss_info());
    }
}

// Only looks at the first friends, as many as there are gifts left today.
void UIFriendListViewComponent::GiveAndGetAll() {
    auto& friends = FriendComponent::Instance();
    const std::int64_t most = friends.FriendUpperLimit();
    // Gifts left in each direction. One may be used up while the other still has some, so the
    // button gives up only when both are.
    const std::int64_t give = most - friends.CurGiveGiftTime(), get = most - friends.CurGetGiftTime();
    if (give <= 0 && get <= 0) return ShowSystemTips(LanguageKey::FRIEND_GIVE_AND_GET_GIFT_REACH_LIMIT);
    std::vector<std::int64_t> giveList, getList;
    int position = 0;
    for (const friend_info& each : friends.GetAllFriends()) {
        const std::int64_t sid = each.friend_().sid();
        // The position counts every friend, including those skipped: with 2 gifts left and the
        // first friend already served, only the second can be added. Thus neither list can exceed
        // its remaining number.
        if (position < give && each.positive_gift_status() == 0) giveList.push_back(sid);
        if (position < get && each.passive_gift_status() == FriendDefine::GIFT_WAITS) getList.push_back(sid);
        ++position;
    }
    // Both directions go out in a single call, and one of the lists may be empty.
    if (!giveList.empty() || !getList.empty())
        return friends.GiveAndGetGift(std::move(giveList), std::move(getList)).Forget();
    // Reached only when there is nothing to send although at least one direction has gifts left. A
    // direction that is used up is given as the reason; if neither is, no friend looked at had a
    // gift to give or collect.
    ShowSystemTips(give == 0  ? LanguageKey::FRIEND_GIVE_GIFT_REACH_LIMIT
                   : get == 0 ? LanguageKey::FRIEND_GET_GIFT_REACH_LIMIT
                              : LanguageKey::FRIEND_GIVE_AND_GET_GIFT_NO_DATA);
}

}  // namespace Hotfix
