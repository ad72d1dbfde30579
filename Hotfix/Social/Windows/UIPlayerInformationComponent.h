/*
 * Declares the profile window of another player and the places of the team in it. The window
 * creates its places once in Awake and fills them anew for each reply in OnShow.
 */
#pragma once

#include "Hotfix/Icons/UICommonIconComponent.h"
#include "Hotfix/Player/Windows/UIPlayersHeadComponent.h"
#include "Hotfix/Widgets/ItemGroup.h"

namespace Hotfix {

// A position in the player's team, with or without a hero.
class UIPlayerInformationRoleComponent : public AUIBaseComponent {
public:
    void Show(int roleTid, int level);
    // Hides the icon and not the place itself, until Show activates it again.
    void ShowEmpty() { icon->mUI().SetActive(false); }

private:
    Part<UICommonIconComponent> icon = Require("icon");
};

// The profile of another player. Opened by FriendComponent::ShowPlayerInformation.
class UIPlayerInformationComponent : public AUIBaseComponent {
public:
    void Awake();
    void OnShow(const WindowData& data) override;
    void AddListener() override;

private:
    void RefreshButtons();
    void Add();

    Part<UIPlayersHeadComponent> head = Require("headRoot");
    Part<Text> nameTxt = Require("nameTxt"), IDTxt = Require("IDTxt"), GuildTxt = Require("GuildTxt"),
               fightNumbTxt = Require("fightNumbTxt");
    Part<SceneObject> addBtn = Require("addBtn"), deleteBtn = Require("deleteBtn"),
                      contestBtn = Require("contestBtn"), sendOutBtn = Require("sendOutBtn"),
                      roleRoot = Require("roleRoot");
    // Index 0 is position 1. The pointers don't own the components.
    std::vector<UIPlayerInformationRoleComponent*> team;
    // 0 until OnShow has received a reply; the buttons act on this player.
    std::int64_t playerSid = 0;
};

}  // namespace Hotfix
