/*
 * Enters the boss challenge, level group, resource level and tower windows into the registry,
 * along with an event handler and the jump targets that lead to some of them. AddWindow ties each
 * component to its window options, and each JumpTarget ties a pair of jump ids to a function that
 * opens a window. That function runs on a later jump; registering opens nothing.
 */
#include "Hotfix/Core/Register.h"

#include "Hotfix/Access/UIJumpHelper.h"
#include "Hotfix/Adventure/Events.h"
#include "Hotfix/Adventure/LevelDefine.h"
#include "Hotfix/Config/RowLists.h"
#include "Hotfix/Modes/Windows/UIBossChallengeComponent.h"
#include "Hotfix/Modes/Windows/UILevelGroupComponent.h"
#include "Hotfix/Modes/Windows/UILevelInfoComponent.h"
#include "Hotfix/Modes/Windows/UILevelResComponent.h"
#include "Hotfix/Modes/Windows/UITowerMainComponent.h"
#include "Hotfix/UI/UIComponent.h"

namespace Hotfix {

namespace {

// The window may be open already, behind a list.
void GoToBoss(const std::vector<int>& jumpArgs) {
    auto& windows = UIComponent::Instance();
    // The first two arguments are the ids under which the target is registered, so the level comes
    // third. 0 is taken as no level named.
    const int level = At(jumpArgs, 2);
    const UI* const open = windows.Get("UIBossChallenge");
    // A window that isn't active gets the level as its data, and OnShow begins with it.
    if (level != 0 && !(open && open->IsActive())) {
        windows.Show("UIBossChallenge", level);
        return;
    }
    // Reached when the window is active or no level is named. GoTo carries no level here, so the
    // switch follows as a separate call, which does nothing if that level is already chosen.
    windows.GoTo("UIBossChallenge");
    auto* const challenge = windows.Get<UIBossChallengeComponent>("UIBossChallenge");
    if (challenge && level != 0) challenge->RefreshSwitchLevel(level);
}

}  // namespace

void RegisterModes(Registry& registry) {
    registry.Add<BossLevelEvent>(EventIdType::CHANGE_BOSSCHALLENGE_IDLE_LEVEL);

    // The six steps match UIBossChallengeComponent::OnAsyncLoad, which has cases 1 to 5 and a
    // default for the last. Change both together.
    AddWindow<UIBossChallengeComponent>(registry,
                                        {.covers = Covers::World,
                                         .blackBg = false,
                                         .asyncSteps = 6,
                                         .with = {"UIBlurBg", "UIBottomBackBar", "UITopInformation"}});
    AddWindow<UIBossInfoStoryComponent>(registry, {.closesOnBlackClick = true});
    AddWindow<UIBossLevelChooseComponent>(registry, {.closesOnBlackClick = true});
    AddWindow<UIBossRewardDisplayComponent>(registry, {.closesOnBlackClick = true});
    AddWindow<UILevelGroupComponent>(registry, {.covers = Covers::World,
                                                .blackBg = false,
                                                .asyncSteps = 1,
                                                .with = {"UIBlurBg", "UIQuickBar", "UITopInformation"}});
    AddWindow<UILevelInfoComponent>(registry, {.opens = Opens::WithBounce, .closesOnBlackClick = true});
    AddWindow<UILevelResComponent>(registry, {.covers = Covers::World,
                                              .blackBg = false,
                                              .asyncSteps = 1,
                                              .with = {"UIBlurBg", "UIBottomBackBar", "UITopInformation"}});
    AddWindow<UITowerMainComponent>(registry, {.covers = Covers::World,
                                               .blackBg = false,
                                               .asyncSteps = 1,
                                               .with = {"UIBlurBg", "UIBottomBackBar", "UITopInformation"}});
    AddWindow<UITowerSingleBossInfoComponent>(registry, {.closesOnBlackClick = true});
    AddWindow<UITowerTopComponent>(registry, {.blackBg = false});

    for (const int type : {LevelDefine::LEVEL_TYPE_RES_GOLD, LevelDefine::LEVEL_TYPE_RES_EXP,
                           LevelDefine::LEVEL_TYPE_RES_FRAGMENT}) {
        // The type is captured by value because the loop variable is gone when the jump runs. It
        // is passed on as window data, so three targets share one window.
        registry.Put(JumpTarget{.jump = {JumpIdDefine::LEVEL, type}, .go = [type](const std::vector<int>&) {
                                    UIComponent::Instance().GoTo("UILevelRes", type);
                                }});
    }
    // Unlike its neighbors, this target uses the jump arguments, to find the level.
    registry.Put(
        JumpTarget{.jump = {JumpIdDefine::LEVEL, LevelDefine::LEVEL_TYPE_BOSS_CHALLENGE}, .go = GoToBoss});
    registry.Put(
        JumpTarget{.jump = {JumpIdDefine::LEVEL, LevelDefine::LEVEL_TYPE_TOWER},
                   .go = [](const std::vector<int>&) { UIComponent::Instance().GoTo("UITowerMain"); }});
}

}  // namespace Hotfix
