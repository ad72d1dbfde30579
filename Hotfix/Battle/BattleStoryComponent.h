#pragma once

#include <functional>
#include <set>
#include <tuple>

#include "Hotfix/Core/LogicLayer.h"

namespace Hotfix {

class Battle;
class battle_result;

// The dialogues during battles of main levels and boss challenges. Belongs to the battle's stage.
class BattleStoryComponent : public Component {
public:
    void Awake(const Battle* battle, const battle_result* config);

    // Plays a dialogue, if there is one. `type` is one of StoryDefine::level_boss_battle_…, `roleTid` the
    // acting unit. Calls `cb` after it, or immediately; never after this component's disposal. A big round has
    // many turns, but plays each of its dialogues once.
    void TriggerStory(int type, std::function<void()> cb, int roleTid = 0);

private:
    const Battle* battle = nullptr;
    int levelId = 0;
    bool isStoryModel = false, isPassedLevel = false;
    std::set<std::tuple<int, int, int>> begun;  // type, big round, acting unit
};

}  // namespace Hotfix
