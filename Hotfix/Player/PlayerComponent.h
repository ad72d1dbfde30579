#pragma once

#include "Hotfix/Net/MessageHandler.h"
#include "Hotfix/Player/PlayerInfoData.h"
#include "Hotfix/Proto/Repeated.h"

namespace Hotfix {

class props;
class update_player_s2c;

// Stands on Game::Player() from the login on, and holds the player's record.
class PlayerComponent : public Component, public Singleton<PlayerComponent> {
public:
    // Makes the record; the login then fills it.
    void Awake(std::int64_t playerId);
    void Dispose() override;
    Hotfix::PlayerInfoData* PlayerInfoData = nullptr;
};

class Player_MsgHandler : public AMHandler<update_player_s2c> {
    void Run(std::shared_ptr<const update_player_s2c> message) override;
};

class PlayerHelper {
public:
    // 0 before the login.
    static int GetPlayerLevel();
    static bool IsReachTarLevel(int level) { return GetPlayerLevel() >= level; }
    // Asks the server for another name, if it can be one. The action runs once the player has it.
    static void SetName(std::string name, std::function<void()> onSuccess = nullptr);
    // What another player's data says under a key; 0 when it doesn't.
    static std::int64_t AnalysisDataByAttributeKey(const Repeated<props>& data, int key);
};

}  // namespace Hotfix
