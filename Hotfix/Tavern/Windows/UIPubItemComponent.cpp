/*
 * Draws one bounty of the list and keeps it current while its time runs. Show fills in what is
 * fixed and starts the countdown, ShowState sets what depends on the state, and ShowTime moves the
 * slider. Cells are reused, so each of these must undo what an earlier bounty left behind.
 */
#include "Hotfix/Tavern/Windows/UIPubItemComponent.h"

#include "Hotfix/Config/LanguageHelper.h"
#include "Hotfix/Net/TimeHelper.h"
#include "Hotfix/Res/AtlasComponent.h"
#include "Hotfix/UI/ColorHelper.h"

namespace Hotfix {

void UIPubItemComponent::Awake() {
    Say({{"freeText", LanguageKey::FREE},
         {"startBtnText", LanguageKey::START},
         {"finishBtnText", LanguageKey::PUB_FINISH}});
}

void UIPubItemComponent::Show(const PubTask& task) {
    // Effects are stopped only when the cell changes to another bounty. Showing the same one
    // again, as after a lock, lets them play on.
    if (std::exchange(taskData, task) != task) {
        for (const Engine::Handle<SceneObject>& effect : {startEffect, refreshEffect}) {
            if (effect) effect->SetActive(false);
        }
    }
    const bounty_task& proto = *task->Proto;
    rewards->Show(task->Rewards());
    nameText->SetText(LanguageHelper::Get(proto.name));
    starBg->SetSprite(mUI().AtlasComponent().GetPubSprite(PubHelper::GetStarFrameName(proto.star)));
    // The first child is the model for the stars, one for each star of the bounty.
    UIHelper::CloneChilds(starBg->Owner(), *starBg->Owner().Child(0), proto.star);
    durationText->SetText(TimeHelper::FormatSeconds(proto.task_time));
    ShowState();

    // The cell may be reused for another bounty before the countdown ends.
    const auto isShown = [this, task] { return taskData == task; };
    if (task->State() == PubDefine::TASK_STATE_RUNING) {
        CountDown({.EndTime = task->EndTime(),
                   .OnTick =
                       [this, isShown](int left) {
                           if (isShown()) ShowTime(left);
                       },
                   .OnFinish =
                       [this, isShown] {
                           if (isShown()) ShowState();
                       }});
    }
}

void UIPubItemComponent::ShowState() {
    const int state = taskData->State();
    const bool isOpen = state == PubDefine::TASK_STATE_UNSTART;
    // A started bounty looks locked whatever its flag says, because a refresh doesn't replace it.
    const bool isLocked = taskData->IsLock || !isOpen;
    lockIcon->SetActive(isLocked);
    unlockIcon->SetActive(!isLocked);
    bgImage->SetColor(isLocked ? ColorHelper::HexToColor("D2AA94") : ColorHelper::White);

    finishButton->SetActive(state == PubDefine::TASK_STATE_FINISH);
    speedupButton->SetActive(state == PubDefine::TASK_STATE_RUNING);
    startButton->SetActive(isOpen);
    duration->SetActive(isOpen);
    timeSlider->Owner().SetActive(!isOpen);
    const bool isFree = taskData->IsFreeToSpeedUp();
    freeText->SetActive(isFree);
    speedUpCost->mUI().SetActive(!isFree);
    if (!isFree)
        speedUpCost->ShowByItem(At(taskData->Proto->task_cast, 0), At(taskData->Proto->task_cast, 1));

    // A finished bounty has no countdown, so its full slider and effect are set here. In other
    // states an effect left by an earlier bounty is hidden.
    if (state == PubDefine::TASK_STATE_FINISH) {
        ShowTime(0);
    } else if (finishEffect) {
        finishEffect->SetActive(false);
    }
}

void UIPubItemComponent::ShowTime(int left) {
    timeText->SetText(left > 0 ? TimeHelper::FormatSeconds(left)
                               : LanguageHelper::Get(LanguageKey::PUB_FINISH));
    timeSlider->SetValue(taskData->Progress(left));
    // This can be reached more than once at the end, from the countdown and from ShowState. The
    // check keeps a playing effect from starting over.
    if (left <= 0 && !(finishEffect && finishEffect->IsActive()))
        UIEffectComponent::Replay(mUI(), finishEffect, UIEffectNameDefine::UI_PUB_FINISH, *finishEffectRoot);
}

// Compares object addresses, so a click on another part of the cell counts as Look.
UIPubItemComponent::Action UIPubItemComponent::ActionOf(const SceneObject& button) const {
    if (&button == lockButton.Get()) return Action::Lock;
    if (&button == startButton.Get()) return Action::Start;
    if (&button == speedupButton.Get()) return Action::SpeedUp;
    if (&button == finishButton.Get()) return Action::Collect;
    return Action::Look;
}

}  // namespace Hotfix
