#pragma once

#include "Hotfix/Icons/UIRewardRowComponent.h"
#include "Hotfix/Player/Windows/UIPlayersHeadComponent.h"
#include "Hotfix/Widgets/LoopList.h"

namespace Hotfix {

class fp_rank_info;

// The rewards for finding, killing and fighting a boss: Show("UIFriendBossReward", its level).
class UIFriendBossRewardComponent : public AUIBaseComponent {
public:
    void Awake();
    void OnShow(const WindowData& data) override;

private:
    Part<UIRewardRowComponent> find = Require("reward1Root"), kill = Require("reward2Root"),
                               join = Require("reward3Root");
};

// A player's row in the damage ranking.
class UIFriendBossDamageItemComponent : public AUIBaseComponent {
public:
    void Awake();
    void Show(const fp_rank_info& info);

private:
    Part<UIPlayersHeadComponent> head = Require("headRoot");
    Part<Text> nameTxt = Require("nameTxt"), damageValueTxt = Require("damageValueTxt"),
               fightTxt = Require("fightTxt"), indexTxt = Require("indexTxt");
    Part<Image> indexImg = Require("indexImg");
};

// The damage ranking: Show("UIFriendBossDamageRank", the server's reply).
class UIFriendBossDamageRankComponent : public AUIBaseComponent {
public:
    void Awake();
    void OnShow(const WindowData& data) override;

private:
    Part<LoopList<UIFriendBossDamageItemComponent, const fp_rank_info*>> list = Require("LoopList");
    Part<UIFriendBossDamageItemComponent> myInfo = Require("myInfo");
    std::shared_ptr<const google::protobuf::Message> reply;  // owns the rows of the list
};

// The reward for a rank, a row of friend_board_rank.
class UIFriendBossRewardItemComponent : public AUIBaseComponent {
public:
    void Show(int index);

private:
    Part<UIRewardRowComponent> rewards = Require("rewardRoot");
    Part<Image> indexImg = Require("indexImg"), indexBgImg = Require("indexBgImg");
    Part<Text> indexTxt = Require("indexTxt");
};

class UIFriendBossRewardRankComponent : public AUIBaseComponent {
public:
    void Awake();

private:
    Part<LoopList<UIFriendBossRewardItemComponent, int>> list = Require("LoopList");
};

}  // namespace Hotfix
