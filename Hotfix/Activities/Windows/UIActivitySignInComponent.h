/*
 * Declares a list whose cells show a reward in one of four states, and the view that works out
 * those states. The cells know nothing of the counts: the view passes them a state and the end of
 * the day, and can update the time alone without redrawing the rest.
 */
#pragma once

#include "Hotfix/Activities/Windows/UIActivityBannerComponent.h"
#include "Hotfix/Core/DaysComponent.h"
#include "Hotfix/Icons/UIPropItemComponent.h"
#include "Hotfix/Widgets/LoopList.h"
#include "Hotfix/Widgets/UIGrayComponent.h"

namespace Hotfix {

class UIActivitySignInItemComponent : public AUIBaseComponent {
public:
    // A cell is in exactly one state; Next marks the first day not yet reached, and Later those
    // after it.
    enum class State { Later, CanReceive, HadReceived, Next };
    void Show(int day, State state);
    void UpdateCountdown(std::int64_t end);

private:
    Part<UICommonIconComponent> icon = Require("UIItemIconTemp");
    Part<Text> countdownTxt = Require("countdownTxt");
    Part<SceneObject> countdownBg = Require("countdownBg"), effectRoot = Require("effectRoot"),
                      getImg = Require("getImg");
};

// A reward for each day on which the player logs in. One click claims all that are due.
class UIActivitySignInComponent : public AUIBaseComponent {
public:
    void Awake();
    void Show();

private:
    using State = UIActivitySignInItemComponent::State;
    Engine::Task<> Load(Lock lock);
    Engine::Task<> Receive();
    void Refresh();
    State StateOf(int position) const;

    Part<LoopList<UIActivitySignInItemComponent, int>> list = Require("LoopList");  // indices of `days`
    Part<Button> signInBtn = Require("signInBtn");
    Part<Text> tipTxt = Require("tipTxt");
    Part<UIActivityBannerComponent> cover = Require("coverRimg");
    UIGrayComponent* gray = nullptr;

    std::vector<int> days;  // sign_data
    // Days claimed and days reached, both counted from the start of the list. Something is due
    // while the first is smaller.
    int alreadyDay = 0, signDay = 0;
    Period loadedDay;  // of the list
};

}  // namespace Hotfix
