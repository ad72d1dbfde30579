/*
 * Looks up whether the tables hold a dialogue for a moment in the game, and opens its window. The
 * Check functions join trigger, moment and ids into a key, and TryPlayDialogue finds the
 * `story_condition` with that key and passes its group to the window. If the result is false,
 * `finish` is dropped without a call, so the caller has to go on by itself.
 */
#include "Hotfix/Story/StoryComponent.h"

#include "Hotfix/Config/ConfigComponent.h"
#include "Hotfix/Config/Rows/Social.h"
#include "Hotfix/Story/Windows/UIStoryComponent.h"
#include "Hotfix/UI/UIComponent.h"

namespace Hotfix {
namespace {

// Joins the numbers in order: {4, 1, 12, 0} gives "4_1_12_0".
std::string KeyOf(std::initializer_list<int> parts) {
    std::string key;
    for (const int part : parts) key += (key.empty() ? "" : "_") + std::to_string(part);
    return key;
}

}  // namespace

bool StoryComponent::TryPlayDialogue(const std::string& key, Finish finish) {
    const auto* const condition = ConfigComponent::Get<story_condition>(key);
    if (!IsOn || !condition || condition->groupId == 0) return false;
    auto& windows = UIComponent::Instance();
    // Show has to come before Get, which looks up the window just opened. The finish action can
    // only be registered on that window.
    windows.Show("UIStory", condition->groupId);
    auto* const story = windows.Get<UIStoryComponent>("UIStory");
    if (story && finish) story->RegisterFinishAction(std::move(finish));
    return story != nullptr;
}

bool StoryComponent::CheckGuideDialogue(int guideNodeId, Finish finish) {
    return TryPlayDialogue(KeyOf({StoryDefine::trigger_guide, guideNodeId}), std::move(finish));
}

bool StoryComponent::CheckTaskDialogue(int type, int taskId, Finish finish) {
    return TryPlayDialogue(KeyOf({StoryDefine::trigger_task, type, taskId}), std::move(finish));
}

// For type 1 and level 12 the key is "4_1_12_1" before the level is passed and "4_1_12_0" after,
// so each case can have its own dialogue.
bool StoryComponent::CheckLevelDialogue(int type, int levelId, bool isPassedLevel, Finish finish) {
    return TryPlayDialogue(KeyOf({StoryDefine::trigger_level, type, levelId, GetRepeatConst(isPassedLevel)}),
                           std::move(finish));
}

bool StoryComponent::CheckBossBattleStartDialogue(int levelId, bool isPassedLevel, Finish finish) {
    // Start and finish keys have the same form, so this only fills in the moment: level 7, not yet
    // passed, gives "2_1_7_1".
    return CheckBossBattleFinsihDialogue(StoryDefine::level_boss_battle_start, levelId, isPassedLevel,
                                         std::move(finish));
}

bool StoryComponent::CheckBossBattleRoundDialogue(int levelId, int roundIndex, bool isPassedLevel,
                                                  Finish finish) {
    return TryPlayDialogue(KeyOf({StoryDefine::trigger_level_boss, StoryDefine::level_boss_battle_round,
                                  levelId, roundIndex, GetRepeatConst(isPassedLevel)}),
                           std::move(finish));
}

bool StoryComponent::CheckBossBattleRoundRoleDialogue(int levelId, int roundIndex, int roleId,
                                                      bool isPassedLevel, Finish finish) {
    // Level 7, round 2 and role 101 give "2_3_7_2_101_0" once the level is passed.
    return TryPlayDialogue(KeyOf({StoryDefine::trigger_level_boss, StoryDefine::level_boss_battle_round_role,
                                  levelId, roundIndex, roleId, GetRepeatConst(isPassedLevel)}),
                           std::move(finish));
}

bool StoryComponent::CheckBossBattleFinsihDialogue(int type, int levelId, bool isPassedLevel, Finish finish) {
    return TryPlayDialogue(
        KeyOf({StoryDefine::trigger_level_boss, type, levelId, GetRepeatConst(isPassedLevel)}),
        std::move(finish));
}

}  // namespace Hotfix
