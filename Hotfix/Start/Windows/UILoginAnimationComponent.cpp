/*
 * Plays the clips named in `clips` one after another, then closes the window and starts the login.
 * Awake plays the first; a tap on `blockBtn`, which is active while no clip runs, plays the next
 * or finishes.
 */
#include "Hotfix/Start/Windows/UILoginAnimationComponent.h"

#include "Hotfix/Start/Init.h"
#include "Hotfix/UI/UIAnimatorComponent.h"

namespace Hotfix {
namespace {

constexpr std::string_view clips[] = {"startGame1"};

}  // namespace

void UILoginAnimationComponent::Awake() {
    Require<Text>("blockText").SetText("click to login!");
    Require<Text>("skipText").SetText("Skip");
    const auto touched = [this] {
        if (index < std::size(clips)) {
            PlayNext();
        } else {
            Finish();
        }
    };
    OnClick("blockBtn", touched, Press::Plain);
    OnClick(
        "skipBtn", [this] { Finish(); }, Press::Plain);
    scene = &CreateSubUI(Require<SceneObject>("aniLayer"));
    PlayNext();
}

void UILoginAnimationComponent::PlayNext() {
    // Moves on even if the clip is missing, so the next tap passes over it. Callers make sure that
    // `index` is in range.
    const std::string clip(clips[index++]);
    UIAnimatorComponent& animator = scene->AnimatorComponent();
    // A missing clip would never end.
    const bool isThere = animator.IsHasState(clip);
    blockBtn->SetActive(!isThere);
    if (isThere) animator.Play(clip, [this] { blockBtn->SetActive(true); });
}

void UILoginAnimationComponent::Finish() {
    Close();
    Init::StartLogin();
}

}  // namespace Hotfix
