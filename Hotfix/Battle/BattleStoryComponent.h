#pragma once

#include <functional>

#include "Hotfix/Core/LogicLayer.h"

namespace Hotfix {

class Battle;
class battle_result;

// What is said during a battle of a main level or of a boss challenge. It belongs to the battle's stage.
class BattleStoryComponent : public Component {
public:
    void Awake(const Battle* battle, const battle_result* config);

    // One of StoryDefine::level_boss_battle_…, with the unit whose turn it is. The battle goes on by `cb`: at
    // once, or when the dialogue is over; never after this component has gone.
    void TriggerStory(int type, std::function<void()> cb, int roleTid = 0);

private:
    const Battle* battle = nullptr;
    int levelId = 0;
    bool isStoryModel = false, isPassedLevel = false;
};

}  // namespace Hotfix
