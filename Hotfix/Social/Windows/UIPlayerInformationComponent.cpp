/*
 * Shows another player's profile and team, with buttons that depend on the friendship. OnShow
 * takes the server's reply from the window data and stores the sid, which the buttons work with
 * afterwards. AddListener refreshes the buttons at once, so the sid has to be set by then. Later
 * changes arrive as friend events.
 */
#include "Hotfix/Social/Windows/UIPlayerInformationComponent.h"

#include "Hotfix/Config/LanguageKey.h"
#include "Hotfix/Social/Events.h"
#include "Hotfix/Social/FriendComponent.h"
#include "Hotfix/UI/TextHelper.h"
#include "Hotfix/UI/UIComponent.h"

namespace Hotfix {

void UIPlayerInformationRoleComponent::Show(int roleTid, int level) {
    // ShowEmpty may have deactivated the icon before.
    icon->mUI().SetActive(true);
    icon->ShowRoleByConfig(roleTid, level);
}

void UIPlayerInformationComponent::Awake() {
    Say({{"titleTxt", LanguageKey::PLAYER_INFO_VIEW_TITLE},
         {"addTxt", LanguageKey::FRIEND_RELATIONSHIP_INVITATION_BTN_TXT},
         {"deleteTxt", LanguageKey::PLAYER_INFO_VIEW_DELETE_BTN_TXT},
         {"contestTxt", LanguageKey::PLAYER_INFO_VIEW_CONTEST_BTN_TXT},
         {"sendOutTxt", LanguageKey::PLAYER_INFO_VIEW_MAIL_BTN_TXT},
         {"describeTxt", LanguageKey::PLAYER_INFO_VIEW_TEAM_DESC},
         {"frontRowTxt", LanguageKey::PLAYER_INFO_VIEW_TEAM_FRONTROW},
         {"backRowTxt", LanguageKey::PLAYER_INFO_VIEW_TEAM_BACKROW}});
    contestBtn->SetActive(false);  // duels aren't implemented yet
    for (int i = 0; i < roleRoot->ChildCount(); ++i) {
        // Follows the order of the children, so team[0] is position 1.
        team.push_back(&CreateSubUI(*roleRoot->Child(i)).AddUIComponent<UIPlayerInformationRoleComponent>());
    }
    OnClick("closeBtn", [this] { Close(); });
    // The callbacks capture the window and not the sid, which OnShow sets only later.
    OnClick(*addBtn, [this] { Add(); });
    OnClick(*deleteBtn, [this] { FriendComponent::Instance().DeleteFriend(playerSid); });
    OnClick(*sendOutBtn, [this] { FriendComponent::Instance().SendMail(playerSid); });
}

void UIPlayerInformationComponent::OnShow(const WindowData& data) {
    const auto reply = data.Get<std::shared_ptr<const get_opposite_player_info_s2c>>(0);
    // Without a reply, the window keeps its previous content and sid.
    if (!reply) return;
    const player_info& player = reply->player();
    playerSid = player.sid();
    head->SetInfo(player.img(), FriendHelper::LevelOf(player));
    nameTxt->SetText(TextHelper::AsTyped(player.player_name()));
    IDTxt->SetText(std::to_string(playerSid));
    GuildTxt->SetText("");
    fightNumbTxt->SetText(std::to_string(reply->fight()));
    // Places that the reply doesn't mention would otherwise keep the previous player's heroes.
    for (auto* const place : team) place->ShowEmpty();
    for (const show_team_member_info& member : reply->teams().member_infos()) {
        // Positions count from 1. A position of 0 wraps around to the largest size_t, so the one
        // comparison below rejects it as well as positions beyond the team.
        const auto place = static_cast<std::size_t>(member.role_pos()) - 1;
        if (place < team.size()) team[place]->Show(member.role_tid(), member.role_lv());
    }
}

void UIPlayerInformationComponent::AddListener() {
    Listen(EventIdType::UPDATE_FRIENDS, [this] { RefreshButtons(); });
    Listen(EventIdType::UPDATE_FRIEND_REQUESTS, [this] { RefreshButtons(); });
    RefreshButtons();
}

void UIPlayerInformationComponent::RefreshButtons() {
    const bool isFriend = FriendComponent::Instance().CheckFriend(playerSid);
    addBtn->SetActive(!isFriend);
    deleteBtn->SetActive(isFriend);
    sendOutBtn->SetActive(isFriend);
}

void UIPlayerInformationComponent::Add() {
    auto& friends = FriendComponent::Instance();
    // If the other player has already sent a request, that one is accepted instead of sending
    // another in the opposite direction.
    if (friends.CheckRelationship(playerSid) == FriendDefine::BE_INVITED) {
        friends.AcceptRequest(playerSid).Forget();
    } else {
        friends.SendRequest(playerSid).Forget();
    }
}

}  // namespace Hotfix
