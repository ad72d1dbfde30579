#pragma once

#include <functional>
#include <string>

#include "Hotfix/Core/SceneSingleton.h"

namespace Hotfix {

// The parts of the keys of `story_condition`.
struct StoryDefine {
    // Last part, for levels and battles: whether the level hasn't been passed yet
    static constexpr int only_first_time = 1, repeat = 0;
    // First part: the trigger. Second part: the moment
    static constexpr int trigger_task = 1;
    static constexpr int task_get = 1, task_finish = 2;
    static constexpr int trigger_level_boss = 2;
    static constexpr int level_boss_battle_start = 1, level_boss_battle_round = 2,
                         level_boss_battle_round_role = 3;
    static constexpr int level_boss_battle_win_summary_start = 4, level_boss_battle_lose_summary_start = 5;
    static constexpr int level_boss_battle_win_summary_finish = 6, level_boss_battle_lose_summary_finish = 7;
    static constexpr int trigger_guide = 3;
    static constexpr int trigger_level = 4;
    static constexpr int level_start = 1, level_move_start = 2;
};

// Plays the dialogues that the tables define, in the window "UIStory". Each function returns true if there is
// a dialogue, and then calls `finish` once when it is over, however it ends.
class StoryComponent : public Component, public SceneSingleton<StoryComponent> {
public:
    using Finish = std::function<void()>;

    // Also turns the guide on and off.
    inline static bool IsOn = true;

    bool TryPlayDialogue(const std::string& key, Finish finish = nullptr);
    bool CheckGuideDialogue(int guideNodeId, Finish finish = nullptr);
    bool CheckTaskDialogue(int type, int taskId, Finish finish = nullptr);
    bool CheckLevelDialogue(int type, int levelId, bool isPassedLevel, Finish finish = nullptr);
    bool CheckBossBattleStartDialogue(int levelId, bool isPassedLevel, Finish finish = nullptr);
    bool CheckBossBattleRoundDialogue(int levelId, int roundIndex, bool isPassedLevel,
                                      Finish finish = nullptr);
    bool CheckBossBattleRoundRoleDialogue(int levelId, int roundIndex, int roleId, bool isPassedLevel,
                                          Finish finish = nullptr);
    bool CheckBossBattleFinsihDialogue(int type, int levelId, bool isPassedLevel, Finish finish = nullptr);

private:
    static int GetRepeatConst(bool isPassedLevel) {
        return isPassedLevel ? StoryDefine::repeat : StoryDefine::only_first_time;
    }
};

}  // namespace Hotfix
