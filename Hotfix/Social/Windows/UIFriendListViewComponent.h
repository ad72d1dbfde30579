/*
 * Declares a scrolling list of friends and the cell that draws one of them. The list is keyed by
 * 64-bit ids, and ClickCell gets the cell, the tapped object and the id together. The cell
 * therefore doesn't act on gifts or bosses through its public methods: it only tells which of its
 * buttons was tapped, and the list view decides what follows.
 */
#pragma once

#include "Engine/Ui/Slider.h"
#include "Hotfix/Player/Windows/UIPlayersHeadComponent.h"
#include "Hotfix/Social/FriendComponent.h"
#include "Hotfix/Widgets/LoopList.h"
#include "Hotfix/Widgets/UIEmptyTipComponent.h"
#include "Hotfix/Widgets/UIGrayComponent.h"

namespace Hotfix {

// A friend in the list, with the buttons for gifts and for his boss.
class UIFriendAcquaintanceInfoComponent : public AUIBaseComponent {
public:
    // `gray` stays null until Awake has run, so nothing may use it before then.
    void Awake() { gray = &mUI().AddComponent<UIGrayComponent>(); }
    void Show(const friend_info& info);
    // These three tests compare addresses, so the caller must pass the tapped object itself. A
    // Button part is matched through its owner object, while bossBtn already is the object.
    bool IsGiveButton(const SceneObject& button) const { return &button == &giveBtn->Owner(); }
    bool IsGetButton(const SceneObject& button) const { return &button == &getBtn->Owner(); }
    bool IsBossButton(const SceneObject& button) const { return &button == bossBtn.Get(); }

private:
    void Enable(Button& button, bool isEnabled);

    Part<UIPlayersHeadComponent> head = Require("headRoot");
    Part<Text> nameTxt = Require("nameTxt"), timeTxt = Require("timeTxt");
    Part<Button> giveBtn = Require("giveBtn"), getBtn = Require("getBtn");
    Part<SceneObject> bossBtn = Require("bossBtn");
    Part<Engine::Slider> bossHpBar = Require("bossHpBar");
    Part<Image> bossIconImg = Require("bossIconImg");
    UIGrayComponent* gray = nullptr;
};

class UIFriendListViewComponent : public AUIBaseComponent {
public:
    void Awake();
    void Show();
    void Refresh();
    void UpdateHeart();
    void UpdateEnergy();

private:
    void ClickCell(const UIFriendAcquaintanceInfoComponent& cell, const SceneObject& button,
                   std::int64_t sid);
    void GiveAndGetAll();

    Part<Text> heartTxt = Require("heartTxt"), energyTxt = Require("energyTxt"),
               energyCountdownTxt = Require("energyCountdownTxt"), friendNumbTxt = Require("friendNumbTxt");
    Part<LoopList<UIFriendAcquaintanceInfoComponent, std::int64_t>> list = Require("LoopList");
    Part<UIEmptyTipComponent> emptyTip = Require("emptyRoot");
};

}  // namespace Hotfix
