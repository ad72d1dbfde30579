#pragma once

#include "Engine/Async/Task.h"
#include "Hotfix/Core/LogicLayer.h"
#include "Hotfix/Net/MessageHandler.h"

namespace Hotfix {

class update_battle_result_s2c;

// As long as battles can't be watched, their result leads straight to the rewards and back. It steps aside
// once somebody shows them (BattleManagerComponent::MakeShow), and can go then.
class UnseenBattle_MsgHandler : public AMHandler<update_battle_result_s2c> {
    void Run(std::shared_ptr<const update_battle_result_s2c> message) override;
};

// The same after a battle that was watched, until the game has windows for its result.
class UnseenResultEvent : public AEvent<> {
    void Run() override;
};

}  // namespace Hotfix
