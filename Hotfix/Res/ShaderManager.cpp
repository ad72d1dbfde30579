/*
 * Loads the shader bundle and finds shaders by name, with a fallback for unknown names. Await
 * InitShaders before GetShader is used for shaders from that bundle.
 */
#include "Hotfix/Res/ShaderManager.h"

#include "Engine/Core/Format.h"
#include "Engine/Render/Material.h"
#include "Hotfix/Core/Log.h"
#include "Hotfix/Res/AssetNames.h"
#include "Hotfix/Res/ResComponent.h"

namespace Hotfix {

Engine::Task<> ShaderManager::InitShaders() {
    const std::string bundle(BundleNameDefine::SHADER_PREFAB_NAME);
    auto& resources = Model::ResourcesComponent::Instance();
    // LoadBundleAsync also prepares all assets, but a bundle that came in as a dependency hasn't
    // had that done, so the host is asked for a full preload.
    if (resources.IsLoadedBundle(bundle)) {
        // A material has loaded the bundle, but most shaders haven't been compiled.
        resources.LoadBundle(bundle, Model::Preload::All);
        co_return;
    }
    co_await ResComponent::Instance().LoadBundleAsync(bundle);
}

Engine::Shader* ShaderManager::GetShader(std::string_view name) {
    if (Engine::Shader* shader = Engine::Shader::Find(name)) return shader;
    Log::Error(Engine::Format("Can not find shader :{0}", name));
    return Engine::Shader::Find("Unlit/Texture");
}

}  // namespace Hotfix
