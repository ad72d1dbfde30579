#pragma once

#include "Model/Core/HostLayer.h"

namespace Model {

// The host's list of players, for applications with several of them. The game doesn't use it: its player is
// in the game logic's PlayerComponent.
class Player final : public Entity {
public:
    std::int64_t UnitId = 0;
};

class PlayerComponent : public Component, public Singleton<PlayerComponent> {
public:
    void Dispose() override;  // also disposes all players

    void Add(Player& player);  // throws std::invalid_argument if the id is taken
    Player* Get(std::int64_t id) const;
    void Remove(std::int64_t id) { idPlayers.erase(id); }
    int Count() const { return static_cast<int>(idPlayers.size()); }
    std::vector<Player*> GetAll() const;

private:
    std::map<std::int64_t, Player*> idPlayers;
};

struct PlayerFactory {
    static Player& Create(std::int64_t id);
};

}  // namespace Model
