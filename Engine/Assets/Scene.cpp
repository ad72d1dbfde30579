/*
 * Creates scenes from loaded bundles, either at once or through a request that SceneGraph polls
 * until the assets are ready.
 */
#include "Engine/Assets/Scene.h"

#include "Engine/Assets/Bundle.h"
#include "Engine/Core/Log.h"
#include "Engine/Scene/Fields.h"
#include "Engine/Scene/SceneGraph.h"

namespace Engine {

// Works on a copy, so the asset keeps its tree and can make the scene again.
void Scene::Make() const { SceneGraph::Current().AdoptChildren(Cloning::Copy(*tree)); }

namespace {

void LogMissing(const std::string& scene) {
    WriteLog(LogLevel::Error, "There is no scene '" + scene + "' in a loaded bundle");
}

}  // namespace

void MakeScene(const std::string& name) {
    if (const Scene* scene = Bundle::Find<Scene>(name)) {
        scene->Make();
    } else {
        LogMissing(name);
    }
}

std::shared_ptr<const SceneRequest> SceneRequest::Load(const std::string& name) {
    const std::shared_ptr<AssetRequest> assets = Bundle::PrepareScene(name);
    if (!assets) {
        LogMissing(name);
        return nullptr;
    }
    const auto request = std::make_shared<SceneRequest>();
    // The callback shares ownership of the request and the assets, so both outlive a caller that
    // drops the result.
    SceneGraph::Current().Load(name, [request, assets] {
        request->done = assets->IsDone();
        request->progress = request->done ? 1 : assets->Progress();
        return request->done;
    });
    return request;
}

}  // namespace Engine
