/*
 * Runs one scene load at a time and answers whoever waits for it; a new Start answers the previous
 * waiter with false.
 */
#include "Model/View/SceneChangeComponent.h"

namespace Model {

Engine::Awaitable<bool> SceneLoad::Start(const std::string& sceneName) {
    std::optional<Engine::Completion<bool>> replaced = std::exchange(loading, std::nullopt);
    Engine::Completion<bool>& ours = loading.emplace();
    auto wait = ours.Wait();
    if (auto started = Engine::SceneRequest::Load(sceneName)) {
        request = std::move(started);
    } else {
        ours.SetResult(false);
        loading.reset();
    }
    if (replaced) replaced->SetResult(false);
    return wait;
}

void SceneLoad::Update() {
    if (!loading || !request->IsDone()) return;
    // Emptied before the answer, so that a waiter who calls Start again finds no load in progress.
    auto done = std::exchange(loading, std::nullopt);
    done->SetResult(true);
}

void SceneChangeComponent::Dispose() {
    if (IsDisposed()) return;
    Component::Dispose();
    load = {};
}

}  // namespace Model
