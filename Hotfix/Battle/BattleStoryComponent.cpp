/*
 * Decides whether a battle dialogue is due and makes the rules wait for it through a callback.
 * Awake must come first, since it stores the battle, the level and whether that level type has
 * dialogues at all. A dialogue is looked up by type, with the big round and the acting unit where
 * they matter.
 */
#include "Hotfix/Battle/BattleStoryComponent.h"

#include "Hotfix/Adventure/BattleResultComponent.h"
#include "Hotfix/Adventure/LevelHelper.h"
#include "Hotfix/Battle/Battle.h"
#include "Hotfix/Proto/battle.pb.h"
#include "Hotfix/Story/StoryComponent.h"

namespace Hotfix {

void BattleStoryComponent::Awake(const Battle* newBattle, const battle_result* config) {
    battle = newBattle;
    levelId = config->level_id();
    isStoryModel = LevelHelper::NeedStory(config->level_type());
    isPassedLevel = BattleResultComponent::Instance().IsPassedAtBeginCache;
}

void BattleStoryComponent::TriggerStory(int type, std::function<void()> cb, int roleTid) {
    auto& story = StoryComponent::Instance();
    const StoryComponent::Finish goOn = [self = Ref(this), cb] {
        if (self) cb();
    };
    const int round = battle->BigRounds.RoundNum();
    bool isTold = false;
    // The empty branch leaves isTold false, so that cb runs at once below. Without dialogues,
    // nothing is recorded in begun.
    if (!isStoryModel || !begun.emplace(type, round, roleTid).second) {
    } else if (type == StoryDefine::level_boss_battle_round) {
        isTold = story.CheckBossBattleRoundDialogue(levelId, round, isPassedLevel, goOn);
    } else if (type == StoryDefine::level_boss_battle_round_role) {
        isTold = story.CheckBossBattleRoundRoleDialogue(levelId, round, roleTid, isPassedLevel, goOn);
    } else {
        isTold = story.CheckBossBattleFinsihDialogue(type, levelId, isPassedLevel, goOn);
    }
    if (!isTold) cb();
}

}  // namespace Hotfix
