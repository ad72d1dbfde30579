/*
 * Starts the host and then drives it every frame. GameStart adds the services to the scene, waits
 * for the content download and hands over to the game logic; on a failure it logs the exception
 * and offers a restart through Game::BackToLogin. OnFrame and OnLateFrame can already run while
 * GameStart waits, so they must cope with a half started host. Actions queued with SyncAction run
 * at the end of OnFrame.
 */
#include "Model/Core/Init.h"

#include "Engine/Core/Application.h"
#include "Engine/Core/Format.h"
#include "Engine/Core/Log.h"
#include "Model/BehaviorTree/BehaviorTreeComponent.h"
#include "Model/Config/ConfigComponent.h"
#include "Model/Config/ConfigHelper.h"
#include "Model/Config/GlobalConfigComponent.h"
#include "Model/Config/LanguageConfigComponent.h"
#include "Model/Config/ProtoConfigComponent.h"
#include "Model/Core/Define.h"
#include "Model/Core/DeviceHelper.h"
#include "Model/Core/Game.h"
#include "Model/Core/GameDefine.h"
#include "Model/Core/Log.h"
#include "Model/Core/OneThreadSynchronizationContext.h"
#include "Model/Core/PlayerComponent.h"
#include "Model/Core/PlayerPrefsHelper.h"
#include "Model/Core/TimerComponent.h"
#include "Model/Net/ConnectionWindows.h"
#include "Model/Net/WChannel.h"
#include "Model/Res/BundleHelper.h"
#include "Model/Res/ResourcesComponent.h"
#include "Model/Sdk/SDKComponent.h"
#include "Model/UI/CheatMenu.h"
#include "Model/UI/OverdrawMonitor.h"
#include "Model/UI/UIConfirmComponent.h"
#include "Model/UI/UIEventComponent.h"
#include "Model/UI/UILoadingComponent.h"
#include "Model/View/AudioComponent.h"
#include "Model/View/CameraComponent.h"
#include "Model/View/EffectComponent.h"
#include "Model/View/MapComponent.h"

namespace Model {
namespace {

// Survives restarts at the login: pending actions still run.
std::deque<std::function<void()>>& SyncActions() {
    static std::deque<std::function<void()>> actions;
    return actions;
}

// Adds a service and logs its name: the log then shows how far a failed start has come.
template <class T, class... A>
void AddService(A... arguments) {
    Game::Scene().AddComponent<T, A...>(std::move(arguments)...);
    // Logged after the component is added, so a service that throws while it is added is missing
    // from the log.
    Log::Info("host: " + std::string(Framework::ShortNameOf<T>()));
}

}  // namespace

void Launch::OnStart() { Engine::Application::Current().scene.Load(std::string(SceneDefine::INIT_SCENE)); }

Engine::Task<> Init::GameStart() {
    try {
        auto& application = Engine::Application::Current();
        auto& scene = application.scene;
        if (auto* reporter = scene.FindByName("Reporter")) reporter->SetActive(false);
        application.device.screenSleeps = false;
        DeviceHelper::SetMultyTouch(false);
        // Set before the first co_await below. OnFrame calls this context's Update at the start of
        // each frame.
        Engine::SynchronizationContext::SetCurrent(&OneThreadSynchronizationContext::Instance());
        if (auto* global = scene.Find("Global")) global->SurviveSceneLoads();
        if (auto* input = scene.FindByName("EventSystem")) input->SurviveSceneLoads();
        application.device.shaderDetail = DeviceHelper::DeviceLevel == 2 ? 900 : 600;

        AddService<CameraComponent>();
        AddService<GlobalConfigComponent>();
        AddService<LanguageConfigComponent>();
        AddService<NetOuterComponent>();
        // Left over from before a restart, if there was one.
        ConnectingHelper::ConnectingCount = 0;
        PlayerPrefsHelper::AccountId.clear();
        PlayerPrefsHelper::ServerId = 0;
        AddService<MapComponent>();
        AddService<ResourcesComponent>();
        AddService<BehaviorTreeComponent>();
        AddService<PlayerComponent>();
        AddService<UIComponent>();
        AddService<UIEventComponent>();
        AddService<ProtoConfigComponent>();
        AddService<AudioComponent>();
        AddService<SDKComponent>();

        co_await BundleHelper::DownloadBundle();
        co_await TimerComponent::Instance().WaitAsync(1);
        UILoadingComponent::Tell(&UILoadingComponent::End);
        ResourcesComponent::Instance().LoadBundle("Config");
        // ReadAsset is named explicitly so that the argument is passed as that type, not as the
        // deduced type of the function's address.
        AddService<ConfigComponent, ReadAsset>(&ConfigHelper::GetBytes);
        if (Define::IsDebug()) {
            Game::Scene().AddComponent<CheatMenu>();
            Game::Scene().AddComponent<OverdrawMonitor>();
        }
        // Throws if no entry point is set, which leads to the handler below. The entry point runs
        // before EffectComponent is added, so it can't count on that service at once.
        Game::Hotfix().GotoHotfix();
        AddService<EffectComponent>();
        Log::Info("The client has started");
    } catch (...) {
        Engine::LogCaught("The client can't start");
        // C++ forbids co_await inside a handler, so the question runs as a task of its own.
        OfferRestart().Forget();
    }
}

Engine::Task<> Init::OfferRestart() {
    try {
        co_await UIConfirmComponent::AskOrQuitAsync(
            LanguageConfigComponent::Instance().Get(LanguageKeyDefine::START_FAILED));
        Game::BackToLogin();
    } catch (const Engine::Cancelled&) {
        // Passed on, so that a cancelled question isn't taken for missing files and doesn't quit
        // the application.
        throw;
    } catch (const std::exception& error) {
        // The application's own windows are missing: no update can help.
        Engine::Application::Current().QuitWithError(Engine::Format(
            "Files of the game are missing or damaged. Install it again. ({0})", error.what()));
    }
}

void Init::OnFrame() {
    // Actions queued during the steps before DoSyncActions still run in this frame; those queued
    // in OnLateFrame wait for the next.
    OneThreadSynchronizationContext::Instance().Update();
    // Calls a copy, so the game logic may replace or clear Update from inside the call. Until the
    // game logic sets it, it is empty and skipped.
    if (const auto update = Game::Hotfix().Update) update();
    Game::EventSystem().Update();
    DoSyncActions();
}

void Init::OnLateFrame() {
    if (const auto lateUpdate = Game::Hotfix().LateUpdate) lateUpdate();
    Game::EventSystem().LateUpdate();
}

void Init::OnQuit() { Game::ClearGame(); }

// The queue has no lock: call this on the thread that runs OnFrame.
void Init::SyncAction(std::function<void()> action) { SyncActions().push_back(std::move(action)); }

void Init::DoSyncActions() {
    // Remove each action before it runs: if it throws, the others run in the next frame, and none runs twice.
    while (!SyncActions().empty()) {
        // An action may queue another: the new one goes to the back and runs in this same loop.
        const auto action = std::move(SyncActions().front());
        SyncActions().pop_front();
        action();
    }
}

}  // namespace Model
