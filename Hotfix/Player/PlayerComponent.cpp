/*
 * Creates the player's record, passes the server's updates to it, and renames the player. The
 * component disposes the record together with itself, so pointers to it must not be kept beyond
 * that. A new name is checked first, then sent to the server, and enters the record only after a
 * reply.
 */
#include "Hotfix/Player/PlayerComponent.h"

#include "Hotfix/Core/EventIdType.h"
#include "Hotfix/Core/Game.h"
#include "Hotfix/Net/Ask.h"
#include "Hotfix/Proto/player.pb.h"
#include "Hotfix/UI/TextHelper.h"
#include "Hotfix/UI/UIComponent.h"

namespace Hotfix {

namespace {

Engine::Task<> Rename(std::string name, std::function<void()> onSuccess) {
    reset_name_c2s request;
    request.set_player_name(name);
    const auto reply = co_await Ask<reset_name_s2c>(request);
    // The component may be gone after the wait, for example after a logout, so it is looked up
    // anew. In that case, or without a reply, onSuccess isn't called.
    if (!reply || !PlayerComponent::InstanceOrNone()) co_return;
    PlayerComponent::Instance().PlayerInfoData->UpdatePlayerName(name);
    const std::vector<std::string> passed(1, "SetPlayerNameSuccess");
    Game::EventSystem().Run(EventIdType::GUIDE_PASS, passed);
    if (onSuccess) onSuccess();
}

}  // namespace

void PlayerComponent::Awake(std::int64_t playerId) {
    PlayerInfoData = &ComponentFactory::CreateData<Hotfix::PlayerInfoData>(std::to_string(playerId));
}

void PlayerComponent::Dispose() {
    // Keeps a second call from disposing the record again.
    if (IsDisposed()) return;
    Component::Dispose();
    PlayerInfoData->Dispose();
}

void Player_MsgHandler::Run(std::shared_ptr<const update_player_s2c> message) {
    if (message->has_player()) PlayerComponent::Instance().PlayerInfoData->UpdateData(message->player());
}

int PlayerHelper::GetPlayerLevel() {
    const auto* player = PlayerComponent::InstanceOrNone();
    return player ? player->PlayerInfoData->Level() : 0;
}

void PlayerHelper::SetName(std::string name, std::function<void()> onSuccess) {
    // A name that fails the check ends here, without a request or a call of onSuccess.
    if (InputFieldHelper::InputFieldNameLegality(name))
        Rename(std::move(name), std::move(onSuccess)).Forget();
}

std::int64_t PlayerHelper::AnalysisDataByAttributeKey(const Repeated<props>& data, int key) {
    // The first match counts. Callers can't tell a missing key from a stored 0.
    const auto found = std::ranges::find(data, key, &props::k);
    return found == data.end() ? 0 : found->v();
}

}  // namespace Hotfix
