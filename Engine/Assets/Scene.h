#pragma once

#include "Engine/Assets/Asset.h"
#include "Engine/Scene/SceneObject.h"

namespace Engine {

// What stands in the scene after it was loaded: the children of its tree become the scene's roots.
class Scene : public Asset {
public:
    explicit Scene(std::unique_ptr<SceneObject> tree) : tree(std::move(tree)) {}
    void Make() const;

private:
    std::unique_ptr<SceneObject> tree;
};

// The scene of a loaded bundle; for SceneGraph::makeScene.
void MakeScene(const std::string& name);

// A scene that is on its way: what it is made of is made ready a little in each frame, then it takes the
// place of the one that stands, as with SceneGraph::Load. It comes whether or not somebody keeps this, unless
// another load overtakes it: then it is never done.
class SceneRequest {
public:
    // None, and a line in the log, when no loaded bundle has such a scene.
    static std::shared_ptr<const SceneRequest> Load(const std::string& name);

    float Progress() const { return progress; }  // from 0 to 1, also once it stands
    bool IsDone() const { return done; }         // it stands

private:
    float progress = 0;
    bool done = false;
};

}  // namespace Engine
