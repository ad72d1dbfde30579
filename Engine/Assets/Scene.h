#pragma once

#include "Engine/Assets/Asset.h"
#include "Engine/Scene/SceneObject.h"

namespace Engine {

// A scene file. When it is loaded, the children of its tree become the roots of the scene.
class Scene : public Asset {
public:
    explicit Scene(std::unique_ptr<SceneObject> tree) : tree(std::move(tree)) {}
    void Make() const;

private:
    std::unique_ptr<SceneObject> tree;
};

// Creates the objects of a scene from a loaded bundle. For SceneGraph::makeScene.
void MakeScene(const std::string& name);

// A scene that is being loaded. Its assets are created over several frames, then it replaces the current
// scene (see SceneGraph::Load). Loading continues if this object is destroyed. If another load replaces it,
// it never finishes.
class SceneRequest {
public:
    // Logs an error and returns null if no loaded bundle contains the scene.
    static std::shared_ptr<const SceneRequest> Load(const std::string& name);

    float Progress() const { return progress; }  // from 0 to 1, also when done
    bool IsDone() const { return done; }

private:
    float progress = 0;
    bool done = false;
};

}  // namespace Engine
