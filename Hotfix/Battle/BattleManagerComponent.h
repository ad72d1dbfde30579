#pragma once

#include "Engine/Async/Task.h"
#include "Hotfix/Battle/BattleShow.h"
#include "Hotfix/Core/LogicLayer.h"
#include "Hotfix/Net/MessageHandler.h"

namespace Hotfix {

class battle_check_s2c;
class battle_result;
class update_battle_result_s2c;

// The battle that the client shows, from the server's message to the result window. There is at most one:
// "BattleEvent" starts it and replaces a running one; "BattleEnd" can end it at any time.
//
// The rules run frame by frame, at the speed that the player has chosen. The speed doesn't change the result.
class BattleManagerComponent : public Component, public Singleton<BattleManagerComponent> {
public:
    // Creates what shows a battle. If it is null, no battle can start.
    inline static std::unique_ptr<BattleShow> (*MakeShow)() = nullptr;

    // Returns true if there is a battle whose units have been created. BattleResultComponent::IsInBattle is
    // true from the request on.
    static bool IsInBattle() {
        const auto* const battle = InstanceOrNone();
        return battle && battle->running;
    }

    void Awake(std::shared_ptr<const battle_result> result);
    void Update();
    void Dispose() override;

    // For windows. The units live as long as the battle.
    const Hotfix::Battle& Battle() const;
    const battle_result& Config() const;
    bool IsBossBattle() const;

    // Ends the battle after its last dialogue. AfterLeaving calls `next` then, or immediately if no battle is
    // ending.
    void Leave();
    static void AfterLeaving(std::function<void()> next);

    float BattleTimeScale() const { return battleTimeScale; }
    void SetBattleTimeScale(float scale);

private:
    struct Running;

    Engine::Task<> Play();
    Engine::Task<> Enter();
    Engine::Task<> Finish();
    // The chosen speed, or 1 in black rooms.
    float Speed() const;

    std::shared_ptr<Running> running;  // kept alive by frames and coroutines that are running when it ends
    float battleTimeScale = 1.0f;
    float due = 0.0f;  // in frames of the rules
    bool isPlaying = false, isLeaving = false;
    std::optional<int> shownWinner;  // the server's winner, once the battle is over
    std::function<void()> afterLeaving;
};

class BattleClientMsgHander : public AMHandler<update_battle_result_s2c> {
    void Run(std::shared_ptr<const update_battle_result_s2c> message) override;
};
// Handles a battle without commands, which ends at its first turn.
class BattleServerMsgHander : public AMHandler<battle_check_s2c> {
    void Run(std::shared_ptr<const battle_check_s2c> message) override;
};
class BattleStart_Event : public AEvent<std::shared_ptr<const battle_result>> {
    void Run(std::shared_ptr<const battle_result> result) override;
};
class BattleEnd_Event : public AEvent<std::int64_t> {
    void Run(std::int64_t battleId) override;
};
class AfterBattleEvent : public AEvent<std::function<void()>> {
    void Run(std::function<void()> next) override { BattleManagerComponent::AfterLeaving(std::move(next)); }
};

}  // namespace Hotfix
