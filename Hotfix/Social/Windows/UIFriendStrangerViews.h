#pragma once

#include "Engine/Ui/TextInput.h"
#include "Hotfix/Player/Windows/UIPlayersHeadComponent.h"
#include "Hotfix/Social/FriendComponent.h"
#include "Hotfix/Widgets/LoopList.h"
#include "Hotfix/Widgets/TapPause.h"
#include "Hotfix/Widgets/UIEmptyTipComponent.h"

namespace Hotfix {

// A player who isn't a friend yet: recommended, or with a friend request.
class UIFriendStrangerInfoComponent : public AUIBaseComponent {
public:
    void Awake();
    // `isInitiative` is false for requests. `time` is the time of the request, or 0.
    void Show(const player_info& player, bool isInitiative, std::int64_t time);
    bool IsInvitationButton(const SceneObject& button) const { return &button == invitationBtn.Get(); }
    bool IsAgreeButton(const SceneObject& button) const { return &button == agreeBtn.Get(); }
    // Returns true if another player has just taken this place: a tap is still meant for the one before.
    bool HasJustChanged() const { return !pause.IsOver(); }

private:
    Part<UIPlayersHeadComponent> head = Require("headRoot");
    Part<Text> nameTxt = Require("nameTxt"), timeTxt = Require("timeTxt");
    Part<SceneObject> initiative = Require("initiative"), passive = Require("passive"),
                      invitationBtn = Require("invitationBtn"), agreeBtn = Require("agreeBtn");
    std::int64_t shownSid = 0;
    TapPause pause;
};

// Players that the server recommends, and a search by id.
class UIFriendRecommendViewComponent : public AUIBaseComponent {
public:
    void Awake();
    void Show();
    void Refresh();

private:
    void Search();

    Part<Engine::TextInput> input = Require("input");
    Part<LoopList<UIFriendStrangerInfoComponent, std::int64_t>> list = Require("LoopList");
    Part<UIEmptyTipComponent> emptyTip = Require("emptyRoot");
};

class UIFriendRequestViewComponent : public AUIBaseComponent {
public:
    void Awake();
    void Show();
    void Refresh();

private:
    void Answer(bool isAgreed, std::int64_t sid);

    Part<LoopList<UIFriendStrangerInfoComponent, std::int64_t>> list = Require("LoopList");
    Part<UIEmptyTipComponent> emptyTip = Require("emptyRoot");
};

}  // namespace Hotfix
