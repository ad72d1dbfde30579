#pragma once

#include "Engine/Async/Task.h"
#include "Hotfix/Battle/BattleShow.h"
#include "Hotfix/Core/LogicLayer.h"
#include "Hotfix/Net/MessageHandler.h"

namespace Hotfix {

class battle_check_s2c;
class battle_result;
class update_battle_result_s2c;

// The battle that the client shows, from the server's word to the result window. There is one at most:
// "BattleEvent" begins it, in place of one that still runs, and "BattleEnd" ends it at any moment.
//
// The rules go on frame by frame at the speed that the player has chosen. Whatever that is, they come to the
// same turns.
class BattleManagerComponent : public Component, public Singleton<BattleManagerComponent> {
public:
    // How battles are shown. None: they can't be, and none begins.
    inline static std::unique_ptr<BattleShow> (*MakeShow)() = nullptr;

    // Whether one is seen: not yet while its units are made. BattleResultComponent::IsInBattle is true from
    // the request on.
    static bool IsInBattle() {
        const auto* const battle = InstanceOrNone();
        return battle && battle->running;
    }

    void Awake(std::shared_ptr<const battle_result> result);
    void Update();
    void Dispose() override;

    // What windows read. The units live as long as the battle.
    const Hotfix::Battle& Battle() const;
    const battle_result& Config() const;
    bool IsBossBattle() const;

    // Ends after what its units still have to say. What follows a battle waits for that; without a battle it
    // comes at once.
    void Leave();
    static void AfterLeaving(std::function<void()> next);

    float BattleTimeScale() const { return battleTimeScale; }
    void SetBattleTimeScale(float scale);

private:
    struct Running;

    Engine::Task<> Play();
    Engine::Task<> Finish();

    std::shared_ptr<Running> running;  // shared with its own frame and routines, which may end it
    float battleTimeScale = 1.0f;
    float due = 0.0f;  // frames of the rules
    bool isPlaying = false, isLeaving = false;
    std::optional<int> shownWinner;  // the server's, once the battle is over
    std::function<void()> afterLeaving;
};

class BattleClientMsgHander : public AMHandler<update_battle_result_s2c> {
    void Run(std::shared_ptr<const update_battle_result_s2c> message) override;
};
// A battle without commands, which ends at its first turn.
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
