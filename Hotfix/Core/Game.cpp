/*
 * Holds the root objects of the logic layer in one static struct and gives the framework its event
 * system and pool. Each accessor builds its object on the first call; the event system needs the
 * registry, so the first use of events also registers the whole logic. Close disposes the live
 * objects, runs the deferred destructions and only then empties the struct, after which an
 * accessor would build a new object.
 */
#include "Hotfix/Core/Game.h"

#include "Engine/Async/Waiter.h"
#include "Engine/Core/Application.h"
#include "Engine/Core/Log.h"
#include "Hotfix/Core/Register.h"
#include "Model/Core/Framework/Implementation.h"
#include "Model/Core/Game.h"

FRAMEWORK_LAYER(Hotfix::LogicLayer)

namespace Hotfix {

Framework::EventSystem<LogicLayer>& LogicLayer::Events() { return Game::EventSystem(); }
Framework::ObjectPool<LogicLayer>& LogicLayer::Pool() { return Game::ObjectPool(); }

int LogicLayer::BeginUpdate() {
    const float timeScale = Engine::Application::Current().clock.timeScale;
    // FrameTime follows the engine's time scale alone, while hooks also get the layer's own
    // TimeScale: with 2 and 0.5, FrameTime is 66 and hooks get 33.
    FrameTime = Engine::ToInt(timeScale * 33.0f);
    return Engine::ToInt(static_cast<float>(FrameTime) * TimeScale);
}

void Scene::Dispose() {
    if (IsDisposed()) return;
    Entity::Dispose();
    if (ModelScene) ModelScene->Dispose();
}

// Members are destroyed in reverse order: the scene before the pool, which owns all components.
struct Game::Roots {
    std::unique_ptr<Framework::Registry> registry;
    std::unique_ptr<Hotfix::ObjectPool> objectPool;
    std::unique_ptr<Hotfix::EventSystem> eventSystem;
    std::unique_ptr<Hotfix::Scene> scene;
    std::unique_ptr<Hotfix::Player> player;
    bool initSceneFinished = false;
};

Game::Roots& Game::Get() {
    static constinit Roots roots;
    return roots;
}

const Framework::Registry& Game::Registry() {
    auto& registry = Get().registry;
    if (!registry) {
        registry = std::make_unique<Framework::Registry>();
        RegisterLogic(*registry);
        // The additions run once, after the logic's own entries. One that is added later has no
        // effect until Close has dropped this registry.
        for (const auto& add : additions) add(*registry);
    }
    return *registry;
}

Hotfix::Scene& Game::Scene() {
    auto& scene = Get().scene;
    if (!scene) scene = std::make_unique<Hotfix::Scene>();
    return *scene;
}

Hotfix::EventSystem& Game::EventSystem() {
    auto& eventSystem = Get().eventSystem;
    if (!eventSystem) {
        eventSystem = std::make_unique<Hotfix::EventSystem>(Registry());
        // The logic's handlers also get the host's events, after the host's own handlers.
        eventSystem->EachHandler(
            [](const std::string& id, const std::shared_ptr<Framework::IEvent>& handler) {
                Model::Game::EventSystem().RegisterEvent(id, handler);
            });
    }
    return *eventSystem;
}

Hotfix::ObjectPool& Game::ObjectPool() {
    auto& objectPool = Get().objectPool;
    if (!objectPool) objectPool = std::make_unique<Hotfix::ObjectPool>();
    return *objectPool;
}

Hotfix::Player& Game::Player() {
    auto& player = Get().player;
    if (!player) player = std::make_unique<Hotfix::Player>();
    return *player;
}

bool& Game::InitSceneFinished() { return Get().initSceneFinished; }

void Game::Close() {
    Roots& roots = Get();
    if (roots.scene) roots.scene->Dispose();
    if (roots.player) roots.player->Dispose();
    if (roots.eventSystem) roots.eventSystem->DisposeAll();
    Engine::DeferredDestruction::Run();  // the coroutines that are destroyed here may still use the roots
    // The move nulls the pointers but merely copies initSceneFinished, so the assignment below is
    // what resets the flag. The old objects are destroyed when `closed` goes out of scope.
    const Roots closed = std::move(roots);
    roots = {};
}

}  // namespace Hotfix
