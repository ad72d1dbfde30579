/*
 * Brings up the game logic: it resets static state, connects the host's callbacks, adds the
 * services and starts the login. StartServices has to come before StartLogin, which uses the UI
 * service or adds a component to the same scene. Afterwards the host drives the logic through the
 * callbacks.
 */
#include "Hotfix/Start/Init.h"

#include "Hotfix/Adventure/BGMComponent.h"
#include "Hotfix/Core/DaysComponent.h"
#include "Hotfix/Core/EventIdType.h"
#include "Hotfix/Core/Game.h"
#include "Hotfix/Core/LogicStatic.h"
#include "Hotfix/Login/AutoLoginComponent.h"
#include "Hotfix/Login/LoginComponent.h"
#include "Hotfix/Res/AtlasManagerComponent.h"
#include "Hotfix/Res/ResComponent.h"
#include "Hotfix/UI/UIComponent.h"
#include "Model/BehaviorTree/BehaviorTreeComponent.h"
#include "Model/Core/Define.h"
#include "Model/Core/Game.h"
#include "Model/Core/Log.h"

namespace Hotfix {
namespace {

// Logs each service, like the host's startup.
template <class T>
void AddService() {
    Game::Scene().AddComponent<T>();
    Model::Log::Info("logic: " + std::string(Framework::ShortNameOf<T>()));
}

}  // namespace

void Init::Start() {
    StartServices();
    StartLogin();
}

void Init::StartServices() {
    // Start can run again in the same process, so values left from the previous run are cleared
    // before the services come up.
    AnyLogicStatic::ResetAll();
    Game::Scene().ModelScene = &Model::Game::Scene();

    Model::Hotfix& host = Model::Game::Hotfix();
    // The callbacks capture nothing and ask Game for the event system on each call, so they hold
    // no pointer that could go stale.
    host.Update = [] { Game::EventSystem().Update(); };
    host.LateUpdate = [] { Game::EventSystem().LateUpdate(); };
    host.OnApplicationQuit = [] { Game::Close(); };
    host.OnReconnect = [] { OnReconnected(); };
    if (auto* const trees = Model::BehaviorTreeComponent::InstanceOrNone()) trees->Register(Game::Registry());

    AddService<ResComponent>();
    AddService<AtlasManagerComponent>();
    AddService<UIComponent>();
    AddService<DaysComponent>();
    AddService<LoginComponent>();
    AddService<AudioComponent>();
    AddService<BGMComponent>();
}

void Init::StartLogin() {
    if (Model::Define::IsDebug()) {
        UIComponent::Instance().Show("UILogin");
    } else {
        AddService<AutoLoginComponent>();
    }
}

void Init::OnReconnected() { Game::EventSystem().Run(EventIdType::ON_RECONNECTED); }

}  // namespace Hotfix
