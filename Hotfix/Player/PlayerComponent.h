#pragma once

#include "Hotfix/Net/MessageHandler.h"
#include "Hotfix/Player/PlayerInfoData.h"
#include "Hotfix/Proto/Repeated.h"

namespace Hotfix {

class props;
class update_player_s2c;

// Holds the player's record. The login adds it to Game::Player().
class PlayerComponent : public Component, public Singleton<PlayerComponent> {
public:
    // Creates the record. The login then fills it.
    void Awake(std::int64_t playerId);
    void Dispose() override;
    Hotfix::PlayerInfoData* PlayerInfoData = nullptr;
};

class Player_MsgHandler : public AMHandler<update_player_s2c> {
    void Run(std::shared_ptr<const update_player_s2c> message) override;
};

class PlayerHelper {
public:
    // Returns 0 before the login.
    static int GetPlayerLevel();
    static bool IsReachTarLevel(int level) { return GetPlayerLevel() >= level; }
    // Checks the name, then asks the server to change it. Calls `onSuccess` when that is done.
    static void SetName(std::string name, std::function<void()> onSuccess = nullptr);
    // Returns an attribute of another player, or 0 if the data lacks it.
    static std::int64_t AnalysisDataByAttributeKey(const Repeated<props>& data, int key);
};

}  // namespace Hotfix
