/*
 * Runs the login as one coroutine: load the account, choose a server through the account server,
 * then log in to that game server. A failed server choice is repeated in a loop, a failed account
 * or game server login leads back to the login after a notice, and an exception leads to the offer
 * of a restart. LoadingFinish is false from Awake until FinishLoading or Dispose sets it.
 */
#include "Hotfix/Login/AutoLoginComponent.h"

#include "Engine/Async/Completion.h"
#include "Engine/Core/Log.h"
#include "Hotfix/Core/EventIdType.h"
#include "Hotfix/Core/Game.h"
#include "Hotfix/Core/GameDefine.h"
#include "Hotfix/Core/Log.h"
#include "Hotfix/Login/LoginComponent.h"
#include "Hotfix/Login/LoginHelper.h"
#include "Hotfix/Net/TimeHelper.h"
#include "Hotfix/UI/UIComponent.h"
#include "Hotfix/Windows/UIConfirmData.h"
#include "Model/Core/EventIdType.h"
#include "Model/Core/Game.h"
#include "Model/Core/Init.h"
#include "Model/Core/ModelHelper.h"
#include "Model/Core/TimerComponent.h"
#include "Model/Sdk/DataCollectorComponent.h"

namespace Hotfix {
namespace {

using Model::DataCollectDefine;

void ReportStep(std::string_view step) {
    Model::Game::EventSystem().Run(Model::EventIdType::DATA_COLLECT_LOGIN_STEP, std::string(step));
}

void Say(const std::string& key) { Model::ModelHelper::UpdateUiLoadingDescText(key); }

}  // namespace

void AutoLoginComponent::Awake() {
    // Set before the login starts, because StartLogin may show progress before its first wait
    // ends.
    LoadingFinish = false;
    StartLogin().Forget();
}

void AutoLoginComponent::Dispose() {
    if (IsDisposed()) return;
    Component::Dispose();
    // Allows other loading windows again, even if the login is abandoned before FinishLoading has
    // run.
    LoadingFinish = true;
}

Engine::Task<> AutoLoginComponent::WaitConfirm(int contentKey) {
    // Wait until another open question has been answered.
    while (UIComponent::Instance().Get("UIConfirm")) co_await TimeHelper::Timer().WaitAsync(100);
    co_await Engine::Answer<bool>([contentKey](std::function<void(bool)> answer) {
        // One button only: the answer doesn't matter.
        const UIConfirmData notice{.content = LanguageHelper::Get(contentKey),
                                   .yesBtnText = LanguageHelper::Get(LanguageKey::CONFIRM),
                                   .noBtnText = {},
                                   .callback = answer};
        // Without the exception, the wait would never end, as no window could call the answer.
        if (!UIComponent::Instance().Show("UIConfirm", notice))
            throw std::runtime_error("the question can't be shown");
    });
}

Engine::Task<> AutoLoginComponent::StartLogin() {
    try {
        bool succeeded = false;
        const bool hasAccount = co_await LoginComponent::Instance().InitAccount();
        if (hasAccount) {
            ServerListProto server = co_await LoginAccountServer();
            succeeded = co_await LoginGameServer(std::move(server));
        } else {
            Log::Error("Account Error!");
        }
        if (succeeded) co_return;
        co_await WaitConfirm(LanguageKey::NET_ERROR);
        Model::Game::BackToLogin();
    } catch (const Engine::Cancelled&) {
        // A cancelled login isn't a failure, so it must not reach the handler below, which offers
        // a restart.
        throw;
    } catch (...) {
        Engine::LogCaught("The automatic login failed");
        Model::Init::OfferRestart().Forget();
    }
}

Engine::Task<ServerListProto> AutoLoginComponent::LoginAccountServer() {
    while (true) {
        Say("login_account");
        auto choice = LoginHelper::ChooseServer([] {
            ReportStep(DataCollectDefine::PARAM_STEP_LOGIN_ACCOUNT);
            Say("request_server_list");
        });
        const ServerListProto* const server = co_await choice;
        if (server) {
            ReportStep(DataCollectDefine::PARAM_STEP_SELECT_SERVER);
            // Returns a copy, so the caller doesn't depend on the lifetime of the pointer's
            // target.
            co_return *server;
        }
        co_await WaitConfirm(LanguageKey::NET_ERROR);
    }
}

Engine::Task<bool> AutoLoginComponent::LoginGameServer(ServerListProto server) {
    if (server.IsOpen == 0) {
        co_await WaitConfirm(LanguageKey::SERVER_MATINTENANCE_NOTICE);
        Model::Game::Quit();
        // Counts as success so that StartLogin ends there, instead of showing the network error
        // and going back to the login while the client quits.
        co_return true;
    }
    Say("request_game_server");
    co_await LoginHelper::PrepareScene();
    const bool succeeded = co_await LoginHelper::Login(std::move(server));
    if (succeeded) ReportStep(DataCollectDefine::PARAM_STEP_LOGIN_GAME_SERVER);
    Say("request_game_data");
    co_return succeeded;
}

void AutoLoginFinishEvent::Run() { FinishLoading().Forget(); }

Engine::Task<> AutoLoginFinishEvent::FinishLoading() {
    // If LoadingFinish is already true, for example after Dispose, only GUIDE_PASS is sent.
    if (!AutoLoginComponent::LoadingFinish) {
        co_await TimeHelper::Timer().WaitAsync(GameDefine::FRAME_TIME_MS);
        // Set before the event, so that its handlers already find other loading windows allowed.
        AutoLoginComponent::LoadingFinish = true;
        Model::Game::EventSystem().Run(Model::EventIdType::LoadingFinish);
        ReportStep(DataCollectDefine::PARAM_STEP_ENTER_MAIN);
    }
    // Guides may start now: the objects that they point at are visible.
    Game::EventSystem().Run(EventIdType::GUIDE_PASS, std::vector<std::string>{"LoadingFinish"});
}

}  // namespace Hotfix
