/*
 * Creates the host layer's roots on first use and takes them down in a fixed order. Each root's
 * accessor fills its own null pointer in one static Roots, and may pull in another root, as the
 * event system pulls in the registry. Close leaves the pointers null, so the next access builds
 * new roots: that is how BackToLogin gets a fresh host.
 */
#include "Model/Core/Game.h"

#include "Engine/Async/Waiter.h"
#include "Engine/Core/Application.h"
#include "Engine/Core/Log.h"
#include "Model/Core/Define.h"
#include "Model/Core/Framework/Implementation.h"
#include "Model/Core/GameDefine.h"
#include "Model/Core/Register.h"
#include "Model/Core/TimerComponent.h"

FRAMEWORK_LAYER(Model::HostLayer)

namespace Model {

bool Define::IsEditorMode() { return Engine::Application::Current().options.editorMode; }
bool Define::IsDevelopmentBuild() { return Engine::Application::Current().options.developmentBuild; }

Framework::EventSystem<HostLayer>& HostLayer::Events() { return Game::EventSystem(); }
Framework::ObjectPool<HostLayer>& HostLayer::Pool() { return Game::ObjectPool(); }
void HostLayer::LogError(std::string_view where) { Engine::LogCaught(where); }
int HostLayer::BeginUpdate() {
    // Follows the time scale, not the real length of the frame: scale 2 gives 66 ms, scale 0 gives
    // 0.
    return Engine::ToInt(Engine::Application::Current().clock.timeScale * GameDefine::FRAME_TIME_MS);
}

void Hotfix::GotoHotfix() const {
    if (!entry) throw std::logic_error("the application has not set Hotfix::entry");
    entry();
}

// Destroyed in reverse order: the scene first, the pool with all components last.
struct Game::Roots {
    // Declared first and so destroyed last: the event system is built from it.
    std::unique_ptr<Framework::Registry> registry;
    std::unique_ptr<Model::ObjectPool> objectPool;
    std::unique_ptr<Model::EventSystem> eventSystem;
    std::unique_ptr<Model::Hotfix> hotfix;
    std::unique_ptr<Model::Scene> scene;
};

Game::Roots& Game::Get() {
    static constinit Roots roots;
    return roots;
}

const Framework::Registry& Game::Registry() {
    auto& registry = Get().registry;
    if (!registry) {
        registry = std::make_unique<Framework::Registry>();
        RegisterHost(*registry);
        // Read only when the registry is created: a later addition has no effect until Close has
        // dropped the registry.
        for (const auto& add : additions) add(*registry);
    }
    return *registry;
}

Model::Scene& Game::Scene() {
    auto& scene = Get().scene;
    if (!scene) {
        // Stored before the timer is added, so a nested call of Scene gets this scene instead of
        // making a second one.
        scene = std::make_unique<Model::Scene>();
        scene->AddComponent<TimerComponent>();
    }
    return *scene;
}

Model::EventSystem& Game::EventSystem() {
    auto& eventSystem = Get().eventSystem;
    if (!eventSystem) eventSystem = std::make_unique<Model::EventSystem>(Registry());
    return *eventSystem;
}

Model::ObjectPool& Game::ObjectPool() {
    auto& objectPool = Get().objectPool;
    if (!objectPool) objectPool = std::make_unique<Model::ObjectPool>();
    return *objectPool;
}

Model::Hotfix& Game::Hotfix() {
    auto& hotfix = Get().hotfix;
    if (!hotfix) hotfix = std::make_unique<Model::Hotfix>();
    return *hotfix;
}

void Game::ClearGame() {
    // Calls a copy, so the callback may replace OnApplicationQuit while it runs. The roots still
    // exist at this point.
    if (const auto quit = Hotfix().OnApplicationQuit) quit();
    Close();
}

void Game::Close() {
    Roots& roots = Get();
    if (roots.scene) roots.scene->Dispose();
    if (roots.eventSystem) roots.eventSystem->DisposeAll();
    // Destroys cancelled coroutines while their destructors can still use the roots.
    Engine::DeferredDestruction::Run();
    {
        // Move the roots out before destroying them: destructors must not find them half destroyed.
        const Roots closed = std::move(roots);
    }
    // Destroys the coroutines that were waiting for these components, also those of the game logic.
    Engine::DeferredDestruction::Run();
    Framework::RetainedMemory::Free();
}

void Game::Quit() { Engine::Application::Current().RequestQuit(); }

void Game::BackToLogin() {
    Engine::Application::Current().AfterFrame([] {
        ClearGame();
        auto& scene = Engine::Application::Current().scene;
        // Looked up before the load, so this is the object that GameStart made survive scene
        // loads, not one that the load may bring.
        Engine::SceneObject* const global = scene.Find("Global");
        scene.Load(std::string(SceneDefine::INIT_SCENE));
        if (global) global->DestroyImmediately();
    });
}

}  // namespace Model
