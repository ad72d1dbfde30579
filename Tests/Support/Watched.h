#pragma once

#include <functional>

#include "Hotfix/Adventure/TeamManagerComponent.h"
#include "Hotfix/Battle/BattleManagerComponent.h"
#include "Hotfix/Battle/PictureStage.h"

class Client;

// Lets the client show battles with graphics while this object exists.
struct Watched {
    Watched() { Hotfix::BattleManagerComponent::MakeShow = Hotfix::PictureStage::Make; }
    ~Watched() { Hotfix::BattleManagerComponent::MakeShow = nullptr; }
};

Hotfix::TeamMembers MainTeam();

// Start a battle against the team of the first level, or against a boss. Return false if its units don't appear.
bool FightsTeam(Client& client);
bool FightsBoss(Client& client, const Hotfix::TeamMembers& team, int level = 2001);
// Starts the current battle again after changing the server's message.
void RestartBattle(const std::function<void(Hotfix::battle_result&)>& change);
// Steps until the battle is over, and calls `look` after each frame. Returns false if it doesn't end.
bool PlayedToTheEnd(Client& client, const std::function<void(int frame)>& look);

// Returns true if all units of the battle are in the scene.
bool IsOnStage();
Engine::Vector3 CameraPosition();
// Returns true while a black room is open.
bool IsInBlackRoom();
