#include "Hotfix/Net/SessionHandlers.h"

#include "Hotfix/Config/LanguageHelper.h"
#include "Hotfix/Config/LanguageKey.h"
#include "Hotfix/Core/TimeHelper.h"
#include "Hotfix/Net/Session.h"
#include "Hotfix/UI/UIComponent.h"
#include "Model/Core/Game.h"

namespace Hotfix {
namespace {

// The server ends the session next, and this box says why.
void ShowFarewell(int text, std::function<void()> answer) {
    if (auto* const sessions = SessionComponent::InstanceOrNone()) sessions->GetSession().ExpectEnd();
    UIComponent::Instance().Show("UIMessageBox", LanguageHelper::Get(text),
                                 LanguageHelper::Get(LanguageKey::CONFIRM), std::move(answer));
}

}  // namespace

void KickUserMsgHandler::Run(std::shared_ptr<const kick_user_s2c>) {
    ShowFarewell(LanguageKey::KICK_USR_NOTICE, &Model::Game::BackToLogin);
}

void GameMsgHandler::Run(std::shared_ptr<const update_system_maintenance_s2c>) {
    ShowFarewell(LanguageKey::RESTART_NOTICE, &Model::Game::Quit);
}

void SyncTime_MsgHandler::Run(std::shared_ptr<const syn_server_time_s2c> message) {
    if (message->server_time() > 0) TimeHelper::UpdateServerTime(message->server_time());
}

}  // namespace Hotfix
