/*
 * Keeps an index of players by id. The factory creates a player and enters it here, and disposing
 * the component disposes the players still listed.
 */
#include "Model/Core/PlayerComponent.h"

namespace Model {

void PlayerComponent::Dispose() {
    if (IsDisposed()) return;
    Component::Dispose();
    // The map is emptied before the loop, so a Remove during a player's disposal can't invalidate
    // the iteration.
    for (const auto& [id, player] : std::exchange(idPlayers, {})) player->Dispose();
}

void PlayerComponent::Add(Player& player) {
    // emplace leaves an existing entry untouched, so the first player with the id stays listed.
    if (!idPlayers.emplace(player.Id, &player).second) {
        throw std::invalid_argument("duplicate player " + std::to_string(player.Id));
    }
}

Player* PlayerComponent::Get(std::int64_t id) const {
    const auto found = idPlayers.find(id);
    return found == idPlayers.end() ? nullptr : found->second;
}

std::vector<Player*> PlayerComponent::GetAll() const {
    std::vector<Player*> all;
    for (const auto& [id, player] : idPlayers) all.push_back(player);
    return all;
}

Player& PlayerFactory::Create(std::int64_t id) {
    Player& player = ComponentFactory::CreateWithId<Player>(id);
    PlayerComponent::Instance().Add(player);
    return player;
}

}  // namespace Model
