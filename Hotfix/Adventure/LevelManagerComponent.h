#pragma once

#include "Engine/Async/Task.h"
#include "Hotfix/Adventure/LevelTicketData.h"
#include "Hotfix/Net/AsyncMutex.h"

namespace Hotfix {

// How the server is asked for the battles of a level type, where the feature that owns them knows more than
// their level.
struct LevelBattle {
    int levelType;
    Engine::Task<bool> (*ask)();
};

// The hub of all level types: it asks the server for battles, books what the replies say, and keeps the entry
// tickets. The progress of each type lives in a component of its own, which comes and goes with this one.
class LevelManagerComponent : public Component, public Singleton<LevelManagerComponent> {
public:
    void Awake();
    void Dispose() override;

    // Asks for the battle of a level, with the team of its type. The battle itself comes as a push. False
    // when the server refused, which the player was told, or gave no answer. Friends' bosses ask for
    // their own.
    Engine::Task<bool> SendBattleRequest(int levelId, int levelType);

    // Leaves a battle for the main level where the team walks, and from there for the screen that the battle
    // was started from. What `action` opens comes after that screen, or in its place.
    void BattleEndHandle(int levelType, std::function<Engine::Task<>()> action = nullptr,
                         bool isCover = true);

    // Main levels, boss challenge and tower; all others are never passed.
    bool IsPassLevel(int levelId, int levelType) const;

    // None until the server has sent the tickets of that type.
    LevelTicketData* GetTicketDataByKey(int levelType) const;
    // Also false without a record.
    bool IsEnoughToEnterLevel(int levelType) const;
    void UpdateTicket(int levelType, int count, int time);
    void UpdateTicketBuyCount(int levelType, int count, int time);
    // Both, as many replies carry them.
    template <class Reply>
    void UpdateTickets(int levelType, const Reply& reply) {
        UpdateTicket(levelType, reply.count(), reply.time());
        UpdateTicketBuyCount(levelType, reply.buy_count(), reply.buy_time());
    }
    Engine::Task<> BuyLevelTimes(int levelType, int count);

private:
    std::map<int, LevelTicketData*> ticketDictionary;
    AsyncMutex mutex;  // locked while a battle is requested
};

}  // namespace Hotfix
