#include "Engine/Assets/Scene.h"

#include "Engine/Assets/Bundle.h"
#include "Engine/Core/Log.h"
#include "Engine/Scene/Fields.h"
#include "Engine/Scene/SceneGraph.h"

namespace Engine {

void Scene::Make() const { SceneGraph::Current().AdoptChildren(Cloning::Copy(*tree)); }

void MakeScene(const std::string& name) {
    if (const Scene* scene = Bundle::Find<Scene>(name)) {
        scene->Make();
    } else {
        WriteLog(LogLevel::Error, "There is no scene '" + name + "' in a loaded bundle");
    }
}

}  // namespace Engine
