/*
 * Takes the player back from a finished battle without a result window. Both handlers lead to
 * LeadBack: one when a result arrives and battles aren't shown, the other when no victory window
 * is open. LeadBack ends the exploration scene, then passes control to BattleEndHandle, with the
 * display of the rewards as a callback.
 */
#include "Hotfix/Adventure/UnseenBattle.h"

#include "Hotfix/Adventure/Events.h"
#include "Hotfix/Adventure/LevelManagerComponent.h"
#include "Hotfix/Battle/BattleManagerComponent.h"
#include "Hotfix/Battle/BattleResultComponent.h"
#include "Hotfix/Core/Game.h"
#include "Hotfix/Core/GameDefine.h"
#include "Hotfix/Core/TimeHelper.h"
#include "Hotfix/Proto/battle.pb.h"
#include "Hotfix/UI/UIComponent.h"
#include "Model/Core/TimerComponent.h"

namespace Hotfix {
namespace {

using Rewards = std::vector<reward_info>;

Engine::Task<> ShowRewards(Rewards rewards) {
    if (!rewards.empty()) UIComponent::Instance().Show("UIReward", rewards);
    co_return;
}

Engine::Task<> LeadBack(int levelType) {
    co_await TimeHelper::Timer().WaitAsync(GameDefine::FRAME_TIME_MS);  // the reply may come after the battle
    auto* const levels = LevelManagerComponent::InstanceOrNone();
    // Checked after the wait, because in that frame the battle may have been ended by other code.
    if (!levels || !BattleResultComponent::Instance().IsInBattle) co_return;
    Game::EventSystem().Run(EventIdType::EndVorrim);
    const Rewards rewards = BattleResultComponent::Instance().RewardList();
    // The callback holds its own copy of the rewards, so it doesn't depend on what
    // BattleResultComponent contains when it is called.
    levels->BattleEndHandle(levelType, [rewards] { return ShowRewards(rewards); });
}

}  // namespace

void UnseenBattle_MsgHandler::Run(std::shared_ptr<const update_battle_result_s2c> message) {
    if (!BattleManagerComponent::MakeShow) LeadBack(message->result().level_type()).Forget();
}

void UnseenResultEvent::Run() {
    if (!FindWindow("UIBattleVictory")) LeadBack(BattleResultComponent::Instance().LevelType()).Forget();
}

}  // namespace Hotfix
