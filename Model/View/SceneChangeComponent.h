#pragma once

#include "Engine/Assets/Scene.h"
#include "Engine/Async/Completion.h"
#include "Model/Core/HostLayer.h"

namespace Model {

// Replaces the current scene. Its owner must call Update every frame.
class SceneLoad {
public:
    // Returns true when the scene is loaded. Returns false if that fails, or if another load is started.
    Engine::Awaitable<bool> Start(const std::string& sceneName);
    void Update();
    // The progress of the last load, from 0 to 1.
    float Progress() const { return request ? request->Progress() : 0; }

private:
    std::shared_ptr<const Engine::SceneRequest> request;
    std::optional<Engine::Completion<bool>> loading;
};

// Only changes the scene. To load its bundles and a template as well, use MapComponent.
class SceneChangeComponent : public Component {
public:
    Engine::Awaitable<bool> ChangeSceneAsync(const std::string& sceneName) { return load.Start(sceneName); }
    // In percent. 100 means that the scene is loaded.
    int Process() const { return static_cast<int>(load.Progress() * 100); }

    void Update() { load.Update(); }
    void Dispose() override;

private:
    SceneLoad load;
};

}  // namespace Model
