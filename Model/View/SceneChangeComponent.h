#pragma once

#include "Engine/Assets/Scene.h"
#include "Engine/Async/Completion.h"
#include "Model/Core/HostLayer.h"

namespace Model {

// A scene that takes the place of the one that stands. Its owner updates it each frame.
class SceneLoad {
public:
    // Ends with whether the scene stands. A later load ends the one before, which is then false.
    Engine::Awaitable<bool> Start(const std::string& sceneName);
    void Update();
    // Of the last load, from 0 to 1.
    float Progress() const { return request ? request->Progress() : 0; }

private:
    std::shared_ptr<const Engine::SceneRequest> request;
    std::optional<Engine::Completion<bool>> loading;
};

// Changes the scene and nothing else: no bundles, and no template. Whoever also wants these asks the
// MapComponent.
class SceneChangeComponent : public Component {
public:
    Engine::Awaitable<bool> ChangeSceneAsync(const std::string& sceneName) { return load.Start(sceneName); }
    // In whole percent, and 100 only once the scene is there.
    int Process() const { return static_cast<int>(load.Progress() * 100); }

    void Update() { load.Update(); }
    void Dispose() override;

private:
    SceneLoad load;
};

}  // namespace Model
