/*
 * Requests battles, records what was won, and brings the player back to the exploration scene
 * afterwards. SendBattleRequest sets the flags in BattleResultComponent, and RequestBattle picks
 * the message for the level type. A reply updates tickets, and after a victory also rewards and
 * progress; BattleEndHandle later clears the result and the battle flag. Tickets are created when
 * the server first reports them, and are disposed with this component.
 */
#include "Hotfix/Adventure/LevelManagerComponent.h"

#include "Engine/Core/Log.h"
#include "Hotfix/Adventure/BGMComponent.h"
#include "Hotfix/Adventure/BattleResultComponent.h"
#include "Hotfix/Adventure/BossChallengeComponent.h"
#include "Hotfix/Adventure/Events.h"
#include "Hotfix/Adventure/IdleManagerComponent.h"
#include "Hotfix/Adventure/LevelDefine.h"
#include "Hotfix/Adventure/LevelResComponent.h"
#include "Hotfix/Adventure/MainLevelComponent.h"
#include "Hotfix/Adventure/SwitchSceneComponent.h"
#include "Hotfix/Adventure/TeamManagerComponent.h"
#include "Hotfix/Adventure/TowerManagerComponent.h"
#include "Hotfix/Core/EventIdType.h"
#include "Hotfix/Core/Game.h"
#include "Hotfix/Net/Ask.h"
#include "Hotfix/Proto/battle.pb.h"
#include "Hotfix/Proto/idle.pb.h"
#include "Hotfix/Proto/levels.pb.h"
#include "Hotfix/Units/BattleDefine.h"

namespace Hotfix {
namespace {

// Zero means victory, so the field must be compared with this constant and not be tested like a
// bool.
constexpr int playerWon = 0;  // `is_win` is the winning side

Engine::Task<bool> BattleMainLevel(int levelId) {
    battle_common_level_c2s request;
    request.set_level_tid(levelId);
    request.set_team(TeamDefine::TEAM_MAIN);
    const auto reply = co_await Ask<battle_common_level_s2c>(request);
    if (!reply) co_return false;
    // The result tells whether the request was accepted, not who won. A lost battle returns true
    // as well, but changes neither rewards nor progress.
    if (reply->is_win() != playerWon) co_return true;
    BattleResultComponent::Instance().UpdateReward(reply->rewards());
    MainLevelComponent::Instance().AddPassLevel(levelId);
    IdleManagerComponent::Instance().RefreshIdleInfo(levelId, reply->take_time());
    TeamData& team = TeamManagerComponent::Instance().GeTTeamData(TeamDefine::TEAM_MAIN);
    IdleManagerComponent::Instance().RefreshIdleTeam(team.GetHangMembers());
    co_return true;
}

// Requests a battle that costs entry tickets. `won` records the progress.
template <class Reply, class Request>
Engine::Task<bool> BattleForTickets(Request request, int levelType, std::function<void()> won) {
    request.set_team(TeamHelper::GetTeamIdByLevelType(levelType));
    // The request and `won` are parameters by value, because the callers return this task without
    // awaiting it. Their local variables are gone when the reply arrives.
    const auto reply = co_await Ask<Reply>(request);
    if (!reply) co_return false;
    // Comes before the check for victory, because the reply carries the new ticket count for lost
    // battles too.
    LevelManagerComponent::Instance().UpdateTicket(levelType, reply->count(), reply->time());
    if (reply->is_win() != playerWon) co_return true;
    BattleResultComponent::Instance().UpdateReward(reply->rewards());
    won();
    co_return true;
}

template <class Reply, class Request>
Engine::Task<bool> BattleLevel(int levelId, int levelType, std::function<void()> won) {
    Request request;
    request.set_level_tid(levelId);
    return BattleForTickets<Reply>(std::move(request), levelType, std::move(won));
}

Engine::Task<bool> BattleResourceLevel(int levelId, int levelType) {
    battle_res_level_c2s request;
    request.set_type(levelType);
    request.set_level_tid(levelId);
    // Resource levels keep no record of passed levels, so there is nothing to do on victory.
    return BattleForTickets<battle_res_level_s2c>(std::move(request), levelType, [] {});
}

Engine::Task<bool> RequestBattle(int levelId, int levelType) {
    switch (levelType) {
        case LevelDefine::LEVEL_TYPE_MAIN:
            return BattleMainLevel(levelId);
        case LevelDefine::LEVEL_TYPE_BOSS_CHALLENGE:
            return BattleLevel<battle_boss_level_s2c, battle_boss_level_c2s>(levelId, levelType, [levelId] {
                BossChallengeComponent::Instance().AddPassLevel(levelId);
                BossChallengeComponent::Instance().UpdateIdleData(levelId);
            });
        case LevelDefine::LEVEL_TYPE_TOWER:
            return BattleLevel<battle_tower_level_s2c, battle_tower_level_c2s>(
                levelId, levelType, [levelId] { TowerManagerComponent::Instance().AddPassLevel(levelId); });
    }
    // Other features can add requests for their types. The three types above are handled first, so
    // registering a battle for one of them has no effect. A type that nobody registered is
    // requested as a resource level.
    const auto& battles = Game::Registry().All<LevelBattle>();
    const auto battle = std::ranges::find(battles, levelType, &LevelBattle::levelType);
    if (battle != battles.end()) return battle->ask();
    return BattleResourceLevel(levelId, levelType);
}

bool HasBattle(int levelType) {
    // Relies on the order of the LevelDefine constants. A type outside this range gets no request
    // from SendBattleRequest, which then still returns true and leaves the battle flags set.
    return levelType >= LevelDefine::LEVEL_TYPE_MAIN && levelType <= LevelDefine::LEVEL_TYPE_MULT_PVE;
}

}  // namespace

void LevelManagerComponent::Awake() {
    Game::Scene().AddComponent<MainLevelComponent>();
    Game::Scene().AddComponent<TowerManagerComponent>();
    Game::Scene().AddComponent<BossChallengeComponent>();
    Game::Scene().AddComponent<LevelResComponent>();
}

void LevelManagerComponent::Dispose() {
    if (IsDisposed()) return;
    Component::Dispose();
    // The dictionary is emptied before the tickets are disposed, so that a lookup in the meantime
    // finds nothing rather than a disposed ticket.
    for (const auto& [type, ticket] : std::exchange(ticketDictionary, {})) ticket->Dispose();
    Game::Scene().RemoveComponent<MainLevelComponent>();
    Game::Scene().RemoveComponent<TowerManagerComponent>();
    Game::Scene().RemoveComponent<BossChallengeComponent>();
    Game::Scene().RemoveComponent<LevelResComponent>();
}

Engine::Task<bool> LevelManagerComponent::SendBattleRequest(int levelId, int levelType) {
    // The flags below belong to the first request until its reply arrives.
    if (mutex.IsLocked()) co_return false;
    BattleResultComponent::Instance().IsInBattle = true;
    // Must be read before the request, because a victory adds the level to the passed ones. Read
    // later, a first victory would look like a repeated one.
    BattleResultComponent::Instance().IsPassedAtBeginCache = IsPassLevel(levelId, levelType);
    if (!HasBattle(levelType)) co_return true;
    bool accepted = false;
    try {
        // Nothing is awaited between the check of the mutex and this line, so a second call can't
        // get in between. The guard unlocks at the end of the try block, also after an exception.
        const AsyncMutex::Guard guard(mutex);
        accepted = co_await RequestBattle(levelId, levelType);
    } catch (const Engine::Cancelled&) {
        // Without this, the handler below would take a cancelled request for an accepted battle.
        throw;
    } catch (...) {
        Engine::LogCaught("Failed to apply the reply to a battle request");
        // The error came up while a reply was being handled, so the battle may be on its way, and
        // the flags have to stay set for it.
        accepted = true;
    }
    // Takes back the flags set above, as no battle will follow.
    if (!accepted) {
        BattleResultComponent::Instance().IsInBattle = false;
        BattleResultComponent::Instance().IsPassedAtBeginCache = false;
        Game::EventSystem().Run(EventIdType::CHECK_UI_WAITING_QUEUE);  // otherwise, the next scene does this
    }
    co_return accepted;
}

void LevelManagerComponent::BattleEndHandle(int levelType, std::function<Engine::Task<>()> action,
                                            bool isCover) {
    Game::EventSystem().Run(EventIdType::BATTLE_END, std::int64_t(BattleDefine::CLIENT_BATTLE_ID));
    // The remaining steps are handed to the listeners of AFTER_BATTLE, which decide when they run.
    // That may be after this method has returned, so everything is captured by value.
    const auto goOn = [levelType, action = std::move(action), isCover] {
        BattleResultComponent::Instance().CleanResult();
        BGMComponent::Instance().ReplayMusic();
        // The scene change started by GotoIdle needs this information, so it has to be stored
        // first.
        SwitchSceneComponent::Instance().SetInfo(levelType, action, isCover);
        MainLevelComponent::Instance().GotoIdle();
        BattleResultComponent::Instance().IsInBattle = false;
    };
    Game::EventSystem().Run(EventIdType::AFTER_BATTLE, std::function<void()>(goOn));
}

bool LevelManagerComponent::IsPassLevel(int levelId, int levelType) const {
    switch (levelType) {
        case LevelDefine::LEVEL_TYPE_MAIN:
            return MainLevelComponent::Instance().IsPassLevel(levelId);
        case LevelDefine::LEVEL_TYPE_BOSS_CHALLENGE:
            return BossChallengeComponent::Instance().IsPassLevel(levelId);
        case LevelDefine::LEVEL_TYPE_TOWER:
            return TowerManagerComponent::Instance().IsPassLevel(levelId);
    }
    return false;
}

LevelTicketData* LevelManagerComponent::GetTicketDataByKey(int levelType) const {
    const auto found = ticketDictionary.find(levelType);
    return found == ticketDictionary.end() ? nullptr : found->second;
}

bool LevelManagerComponent::IsEnoughToEnterLevel(int levelType) const {
    const LevelTicketData* ticket = GetTicketDataByKey(levelType);
    return ticket && ticket->IsEnoughToEnterLevel();
}

void LevelManagerComponent::UpdateTicket(int levelType, int count, int time) {
    LevelTicketData* ticket = GetTicketDataByKey(levelType);
    if (!ticket) {
        // This throws if the tables lack its rules.
        ticket = &ComponentFactory::Create<LevelTicketData>(levelType);
        // Added only once creation has succeeded, so an exception leaves no entry behind.
        ticketDictionary.emplace(levelType, ticket);
    }
    ticket->UpdateData(count, time);
}

void LevelManagerComponent::UpdateTicketBuyCount(int levelType, int count, int time) {
    // Without a ticket the purchase count is dropped, which is why UpdateTickets calls
    // UpdateTicket first.
    if (LevelTicketData* ticket = GetTicketDataByKey(levelType)) ticket->UpdateBuyCount(count, time);
}

Engine::Task<> LevelManagerComponent::BuyLevelTimes(int levelType, int count) {
    if (count < 1) co_return;
    // The component may be disposed while the reply is awaited. The reference then tests false,
    // and the members aren't touched.
    const Ref<LevelManagerComponent> self = this;
    buy_level_enter_count_c2s request;
    request.set_type(levelType);
    request.set_count(count);
    const auto reply = co_await Ask<buy_level_enter_count_s2c>(request);
    if (self && reply) UpdateTickets(levelType, *reply);
}

}  // namespace Hotfix
