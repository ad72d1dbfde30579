#pragma once

#include "Engine/Async/Task.h"
#include "Hotfix/Adventure/LevelTicketData.h"
#include "Hotfix/Net/AsyncMutex.h"

namespace Hotfix {

// Requests the battles of a level type. Registered by features whose requests need more than the level's id.
struct LevelBattle {
    int levelType;
    Engine::Task<bool> (*ask)();
};

// Requests battles for all level types, applies the replies, and keeps the entry tickets. The progress of
// each type is in its own component, which is created and disposed with this one.
class LevelManagerComponent : public Component, public Singleton<LevelManagerComponent> {
public:
    void Awake();
    void Dispose() override;

    // Requests the battle of a level, with the team of its type. The battle itself arrives as a push. Returns
    // false if there is no reply, or if the server has refused; then the player has been told why. Friends'
    // bosses have a request of their own.
    Engine::Task<bool> SendBattleRequest(int levelId, int levelType);

    // Leaves a battle for the exploration scene, and reopens the window from which the battle was started.
    // Then calls `action`; with `isCover`, the friends window doesn't open before it.
    void BattleEndHandle(int levelType, std::function<Engine::Task<>()> action = nullptr,
                         bool isCover = true);

    // Returns false for all types but main levels, boss challenge and tower.
    bool IsPassLevel(int levelId, int levelType) const;

    // Returns null until the server has sent the tickets of that type.
    LevelTicketData* GetTicketDataByKey(int levelType) const;
    // Returns false if the tickets aren't known.
    bool IsEnoughToEnterLevel(int levelType) const;
    void UpdateTicket(int levelType, int count, int time);
    void UpdateTicketBuyCount(int levelType, int count, int time);
    // Applies both from a reply that has these fields.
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
