#include "Hotfix/Net/SessionHandlers.h"

#include "Hotfix/Config/LanguageHelper.h"
#include "Hotfix/Config/LanguageKey.h"
#include "Hotfix/Core/GameDefine.h"
#include "Hotfix/Net/Session.h"
#include "Hotfix/Net/TimeHelper.h"
#include "Hotfix/UI/UIComponent.h"
#include "Model/Core/Game.h"
#include "Model/Core/TimerComponent.h"

namespace Hotfix {
namespace {

constexpr const char* notice = "UIMessageBox";

// Shows why the server is about to end the session. This message box is the player's only way out: it stays
// in front of all windows (UIComponent::PutInFront), and is opened again if a change of scenes closes it.
Engine::Task<> ShowFarewell(int text, std::function<void()> answer) {
    if (auto* const sessions = SessionComponent::InstanceOrNone()) sessions->GetSession().ExpectEnd();
    const auto isAnswered = std::make_shared<bool>(false);
    const std::function<void()> leave = [isAnswered, answer] {
        *isAnswered = true;
        answer();
    };
    UIComponent::Instance().Hide(notice);  // another feature may be using it
    while (!*isAnswered) {
        const UI* const box = UIComponent::Instance().Get(notice);
        if (!box || !box->IsActive()) {
            UIComponent::Instance().Show(notice, LanguageHelper::Get(text),
                                         LanguageHelper::Get(LanguageKey::CONFIRM), leave);
        }
        co_await TimeHelper::Timer().WaitAsync(GameDefine::FRAME_TIME_MS);
    }
}

}  // namespace

void KickUserMsgHandler::Run(std::shared_ptr<const kick_user_s2c>) {
    ShowFarewell(LanguageKey::KICK_USR_NOTICE, &Model::Game::BackToLogin).Forget();
}

void GameMsgHandler::Run(std::shared_ptr<const update_system_maintenance_s2c>) {
    ShowFarewell(LanguageKey::RESTART_NOTICE, &Model::Game::Quit).Forget();
}

void SyncTime_MsgHandler::Run(std::shared_ptr<const syn_server_time_s2c> message) {
    if (message->server_time() > 0) TimeHelper::UpdateServerTime(message->server_time());
}

}  // namespace Hotfix
