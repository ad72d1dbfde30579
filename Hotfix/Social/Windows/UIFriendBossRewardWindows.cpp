/*
 * Shows the rewards for friend bosses and the ranking of players by damage. Rewards are looked up
 * in the config tables and expanded by LootHelper, while the ranking comes from a server reply
 * passed to the window. Both list windows give their list light rows, pointers in one and row ids
 * in the other, and a cell fills itself when the list renders it. The pointers are valid only as
 * long as the reply is held.
 */
#include "Hotfix/Social/Windows/UIFriendBossRewardWindows.h"

#include "Hotfix/Bag/LootHelper.h"
#include "Hotfix/Config/ConfigComponent.h"
#include "Hotfix/Config/LanguageKey.h"
#include "Hotfix/Config/Rows/Social.h"
#include "Hotfix/Res/AtlasComponent.h"
#include "Hotfix/Social/FriendComponent.h"
#include "Hotfix/UI/TextHelper.h"
#include "Hotfix/UI/UIComponent.h"

namespace Hotfix {

void UIFriendBossRewardComponent::Awake() {
    Say({{"titleText", LanguageKey::FRIEND_BOSS_REWARD_TITLE},
         {"rewardTip1Txt", LanguageKey::FRIEND_BOSS_REWARD_FIND_TIP},
         {"rewardTip2Txt", LanguageKey::FRIEND_BOSS_REWARD_KILL_TIP},
         {"rewardTip3Txt", LanguageKey::FRIEND_BOSS_REWARJOIN_TIP}});
    OnClick("closeBtn", [this] { Close(); });
}

void UIFriendBossRewardComponent::OnShow(const WindowData& data) {
    // The argument is the boss's level id, and all three reward rows come from this one config
    // row.
    const auto& level = ConfigComponent::GetOrEmpty<friend_boss_level>(data.Get<int>(0));
    find->Show(LootHelper::GetLootRewardInfos(level.find_reward_loot));
    kill->Show(LootHelper::GetLootRewardInfos(level.kill_reward_loot));
    join->Show(LootHelper::GetLootRewardInfos(level.join_battle_loot));
}

void UIFriendBossDamageItemComponent::Awake() {
    Say({{"damageTxt", LanguageKey::FRIEND_BOSS_DAMAGE_RANK_MARK}});
}

void UIFriendBossDamageItemComponent::Show(const fp_rank_info& info) {
    const player_info& player = info.player();
    // The click handler captures the sid by value because it runs long after this call, when
    // `info` may no longer exist.
    head->SetInfo(player.img(), FriendHelper::LevelOf(player),
                  [sid = player.sid()] { FriendComponent::Instance().ShowPlayerInformation(sid).Forget(); });
    nameTxt->SetText(TextHelper::AsTyped(player.player_name()));
    fightTxt->SetText(std::to_string(info.fight()));
    damageValueTxt->SetText(std::to_string(info.point()));
    // Ranks 1 to 3 show a medal and no number, others the number alone: rank 2 gets the icon and
    // an empty text, rank 4 the text "4". Both parts are set in either case, since a cell may have
    // shown another row before.
    const bool hasMedal = info.rank() >= 1 && info.rank() <= 3;
    indexImg->Owner().SetActive(hasMedal);
    indexTxt->SetText(hasMedal ? "" : std::to_string(info.rank()));
    if (!hasMedal) return;
    // The rank itself serves as the row id, so in friend_board_rank the ids of the first three
    // rows must equal their ranks.
    indexImg->SetSprite(mUI().AtlasComponent().GetCommonSprite(
        ConfigComponent::GetOrEmpty<friend_board_rank>(info.rank()).c_rank_icon));
}

void UIFriendBossDamageRankComponent::Awake() {
    Say({{"titleTxt", LanguageKey::FRIEND_WELFARE_RANK_TITLE},
         {"myTipTxt", LanguageKey::FRIEND_WELFARE_RANK_MY_RANK}});
    OnClick("closeBtn", [this] { Close(); });
    list->OnCellRender = [](UIFriendBossDamageItemComponent& cell, const fp_rank_info* info) {
        cell.Show(*info);
    };
}

void UIFriendBossDamageRankComponent::OnShow(const WindowData& data) {
    const auto ranking = data.Get<std::shared_ptr<const friend_point_rank_s2c>>(0);
    if (!ranking) return;
    // The rows below point into this message. Without the shared ownership they would dangle once
    // the opener releases the reply, and the next cell to be rendered would read freed memory.
    reply = ranking;
    std::vector<const fp_rank_info*> rows;
    for (const fp_rank_info& each : ranking->players()) rows.push_back(&each);
    // Sorts the pointers, so the shared message stays untouched. Equal ranks keep the order of the
    // reply: 2, 1, 2 becomes 1, 2, 2 with the first 2 still ahead.
    std::ranges::stable_sort(rows, {}, [](const fp_rank_info* row) { return row->rank(); });
    list->ObjectsToFill(std::move(rows));
    myInfo->Show(ranking->self_info());
}

void UIFriendBossRewardItemComponent::Show(int index) {
    const auto& row = ConfigComponent::GetOrEmpty<friend_board_rank>(index);
    rewards->Show(LootHelper::GetLootRewardInfos(row.reward));
    // A row shows either its icon or its range of places, never both. All three elements are
    // switched each time because the cell can be reused for another row.
    const bool hasIcon = !row.c_rank_icon.empty();
    for (Image* image : {indexImg.Get(), indexBgImg.Get()}) image->Owner().SetActive(hasIcon);
    indexTxt->Owner().SetActive(!hasIcon);
    if (hasIcon) {
        AtlasComponent& atlases = mUI().AtlasComponent();
        indexImg->SetSprite(atlases.GetCommonSprite(row.c_rank_icon));
        // The row id is also the end of the sprite's name, so row 2 uses "friend_icon_02". A row
        // with an icon needs a sprite to match in the friend atlas.
        indexBgImg->SetSprite(atlases.GetFriendSprite("friend_icon_0" + std::to_string(index)));
        return;
    }
    // An upper rank of 0 means that the range is open: 101 and 0 give "101+", 4 and 10 give "4 -
    // 10", and 4 and 4 just "4".
    std::string places = std::to_string(row.rank_lower);
    if (row.rank_upper == 0)
        places += "+";
    else if (row.rank_upper != row.rank_lower)
        places += " - " + std::to_string(row.rank_upper);
    indexTxt->SetText(places);
}

void UIFriendBossRewardRankComponent::Awake() {
    Say({{"titleTxt", LanguageKey::FRIEND_WELFARE_REWARD_TITLE}});
    OnClick("closeBtn", [this] { Close(); });
    list->OnCellRender = [](UIFriendBossRewardItemComponent& cell, int index) { cell.Show(index); };
    std::vector<int> rows;
    // Only the ids go into the list, in the order of the table; the cell looks its row up again.
    for (const auto* row : ConfigComponent::GetAll<friend_board_rank>()) rows.push_back(row->Id);
    list->ObjectsToFill(std::move(rows));
}

}  // namespace Hotfix
