/*
 * Turns a few state flags into what one hero shows. Walking, greeting and the pause count are
 * changed by separate methods, and Refresh works out from them whether the path runs, which
 * animation plays and how far the figure is turned. The skeleton arrives asynchronously, so the
 * state can change before there is anything to animate; LoadSkeleton catches up with a Refresh of
 * its own.
 */
#include "Hotfix/Lobby/UILobbyParadeRoleModelComponent.h"

#include "Engine/Core/Random.h"
#include "Hotfix/Config/ConfigComponent.h"
#include "Hotfix/Config/LanguageHelper.h"
#include "Hotfix/Net/TimeHelper.h"
#include "Hotfix/Res/UIAssetComponent.h"
#include "Model/Core/TimerComponent.h"

namespace Hotfix {
namespace {

constexpr std::string_view strSpinIdelName = "idle", strSpinMoveName = "walk", strSpinDanceName = "turn";
constexpr std::string_view strSpinHurryName = "run";  // for figures without a walking animation
constexpr float aheadDegrees = 42;  // walking figures face their direction, standing ones the player

}  // namespace

void UILobbyParadeRoleModelComponent::Awake() {
    way = &mUI().RootObject->Add<Model::UiTweenMovePosition>();
    way->uiMoveCurve.points.clear();  // linear, to match the walking animation
    OnClick(
        *mUI().RootObject,
        [this] {
            if (onTouched) onTouched();
        },
        Press::Plain);
}

void UILobbyParadeRoleModelComponent::SetUpParadeRole(int id) {
    mUI().RootObject->SetName(std::to_string(id));
    aSquadRoleData = ConfigComponent::Get<squadrole>(id);
    shown = {};
    isGreeting = false;
    pauses = 0;
    figure->Owner().SetActive(false);
    if (aSquadRoleData) LoadSkeleton(aSquadRoleData->resourcepath).Forget();
}

Engine::Task<> UILobbyParadeRoleModelComponent::LoadSkeleton(std::string name) {
    auto* const skeleton = co_await mUI().Window()->AssetComponent()->GetAssetAsync<Engine::SkeletonData>(
        name, name + "_SkeletonData");
    // Another hero may have been set during the load. The path is compared again so that a late
    // skeleton doesn't replace the newer one.
    if (!skeleton || !aSquadRoleData || aSquadRoleData->resourcepath != name) co_return;
    figure->SetData(skeleton);
    figure->Initialize();
    figure->Owner().SetActive(true);
    // The new skeleton plays nothing yet. Clearing the name makes Refresh set the animation even
    // if it is the same as before.
    shown = {};
    Refresh();
}

void UILobbyParadeRoleModelComponent::SetUpMovePos(Engine::Vector3 left, Engine::Vector3 right,
                                                   bool bForward) {
    isForward = bForward;
    isWalking = false;
    way->ClearMoveState();
    // The row's time is in milliseconds: 2500 gives 2.5 seconds. Without a row the walk takes one
    // second.
    const float seconds = aSquadRoleData ? static_cast<float>(aSquadRoleData->time) * 0.001f : 1;
    way->SetUpPos(left, right, seconds, bForward, true);
    TurnBack(false);
}

void UILobbyParadeRoleModelComponent::PlayParadeMove(float progress) {
    isWalking = true;
    way->MoveToProgressPos(progress, true, isForward, [self = Ref(this)] {
        if (!self) return;
        self->isWalking = false;
        self->Refresh();
    });
    Refresh();
}

void UILobbyParadeRoleModelComponent::PlayParadeIdle() {
    isWalking = false;
    Refresh();
}

void UILobbyParadeRoleModelComponent::Pause(bool value) {
    // Stops at 0, so a surplus call with false can't cancel a later pause. After true, true, false
    // the count is 1 and he still stands.
    pauses = std::max(0, pauses + (value ? 1 : -1));
    Refresh();
}

// A greeting wins over walking and idling, but changes the animation only: the path stops through
// isWalking or pauses.
void UILobbyParadeRoleModelComponent::Refresh() {
    const bool moves = isWalking && pauses == 0;
    way->SetEnabled(moves);
    const std::string_view move = figure->FindAnimation(strSpinMoveName) ? strSpinMoveName : strSpinHurryName;
    const std::string_view wanted = isGreeting ? strSpinDanceName : moves ? move : strSpinIdelName;
    // Setting the same animation again would restart it, so repeated calls end here.
    if (std::exchange(shown, wanted) == wanted) return;
    figure->SetAnimation(wanted, !isGreeting);
    figure->turn = moves ? aheadDegrees : 0;
}

// Walking forward with false gives 180 degrees, so he faces right; with true he looks back to the
// left. For the other direction both are reversed.
void UILobbyParadeRoleModelComponent::TurnBack(bool value) {
    // Figures face left unless they are mirrored.
    figure->Owner().transform.SetLocalEulerAngles({0, isForward != value ? 180.0f : 0.0f, 0});
}

Engine::Task<> UILobbyParadeRoleModelComponent::Greet() {
    const auto seconds = figure->FindAnimation(strSpinDanceName);
    // A second greeting during the first would end it too early, because both share one flag.
    if (isGreeting || !seconds) co_return;
    isGreeting = true;
    Refresh();
    co_await TimeHelper::Timer().WaitAsync(static_cast<int>(*seconds * 1000), Lifetime());
    isGreeting = false;
    Refresh();
}

std::string UILobbyParadeRoleModelComponent::GetDanceTips() const {
    if (!aSquadRoleData || aSquadRoleData->languageID.empty()) return {};
    const auto& lines = aSquadRoleData->languageID;
    const int line = Engine::RandomInt(0, static_cast<int>(lines.size()));
    return LanguageHelper::Get(lines[static_cast<std::size_t>(line)]);
}

Engine::Vector3 UILobbyParadeRoleModelComponent::OverHead() const { return overHead->transform.Position(); }

}  // namespace Hotfix
