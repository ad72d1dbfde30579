/*
 * Keeps the player's record, updates it from server messages, and answers lookups with 0 when the
 * player or the attribute is absent.
 */
#include "Hotfix/Heroes/PlayerComponent.h"

#include "Hotfix/Proto/player.pb.h"

namespace Hotfix {

void PlayerComponent::Awake(std::int64_t playerId) {
    PlayerInfoData = &ComponentFactory::CreateData<Hotfix::PlayerInfoData>(std::to_string(playerId));
}

void PlayerComponent::Dispose() {
    if (IsDisposed()) return;
    Component::Dispose();
    // The factory made this record, and it wasn't added as a child component, so it is disposed
    // explicitly.
    PlayerInfoData->Dispose();
}

void Player_MsgHandler::Run(std::shared_ptr<const update_player_s2c> message) {
    if (message->has_player()) PlayerComponent::Instance().PlayerInfoData->UpdateData(message->player());
}

int PlayerHelper::GetPlayerLevel() {
    const auto* player = PlayerComponent::InstanceOrNone();
    return player ? player->PlayerInfoData->Level() : 0;
}

std::int64_t PlayerHelper::AnalysisDataByAttributeKey(const Repeated<props>& data, int key) {
    const auto found = std::ranges::find(data, key, &props::k);
    return found == data.end() ? 0 : found->v();
}

}  // namespace Hotfix
