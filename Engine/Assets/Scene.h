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

}  // namespace Engine
