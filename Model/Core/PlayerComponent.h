#pragma once

#include "Model/Core/HostLayer.h"

namespace Model {

// The host's list of players, for what is built on the host layer and serves several. In the game it stays
// empty: the record of the signed-in player is the game logic's PlayerComponent.
class Player final : public Entity {
public:
    std::int64_t UnitId = 0;
};

class PlayerComponent : public Component, public Singleton<PlayerComponent> {
public:
    void Dispose() override;  // with all players

    void Add(Player& player);  // throws when there is one of this id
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
