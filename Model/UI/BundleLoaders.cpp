/*
 * Loads a bundle for an object and then lets the derived class show an asset from it, an effect or
 * a texture. OnCreated checks the names and loads at once or in a task; both ways set
 * `holdsBundle` and call Show. That flag stands for one load that OnDestroyed must give back.
 * Effects also track which effects they are nested in.
 */
#include "Model/UI/BundleLoaders.h"

#include "Engine/Core/Log.h"
#include "Engine/Ui/Image.h"
#include "Model/Res/ResourcesComponent.h"

namespace Model {

void BundleLoader::Describe(Engine::Fields& fields) {
    fields("bundleName", bundleName)("isAsyncLoad", isAsyncLoad);
}

void BundleLoader::OnCreated() {
    auto* resources = ResourcesComponent::InstanceOrNone();
    if (!resources || bundleName.empty() || AssetName().empty()) return;
    if (LoadsAsync()) {
        // The task gets a handle and its own copy of the name, since the loader may be destroyed
        // while it waits.
        LoadAsync(this, bundleName).Forget();
        return;
    }
    resources->LoadBundle(bundleName);
    // Set before Show, so that the bundle is still released if Show throws.
    holdsBundle = true;
    Show();
}

Engine::Task<> BundleLoader::LoadAsync(Engine::Handle<BundleLoader> self, std::string bundle) {
    try {
        co_await ResourcesComponent::Instance().LoadBundleAsync(bundle);
        // The loader died during the wait. Its OnDestroyed saw no held bundle and released
        // nothing, so the task does it.
        if (!self) {
            ResourcesComponent::Instance().UnloadBundle(bundle);
            co_return;
        }
        self->holdsBundle = true;
        self->Show();
    } catch (...) {
        // Nobody waits for this task, so an exception must end here.
        Engine::LogCaught("A window's picture can't be shown");
    }
}

void BundleLoader::OnDestroyed() {
    auto* resources = ResourcesComponent::InstanceOrNone();
    if (std::exchange(holdsBundle, false) && resources) resources->UnloadBundle(bundleName);
}

void UIEffectLoader::Describe(Engine::Fields& fields) {
    BundleLoader::Describe(fields);
    fields("effectName", effectName);
}

void UIEffectLoader::OnCreated() {
    // A loader that is created inside another's effect inherits its chain. If a/x contains b/y,
    // which contains a/x again, the chain is a/x, b/y, and the third loader throws instead of
    // nesting without end.
    if (creating) containers = creating->containers;
    const std::string effect = bundleName + "/" + effectName;
    if (std::ranges::count(containers, effect)) throw std::runtime_error(effect + " contains itself");
    containers.push_back(effect);
    BundleLoader::OnCreated();
}

void UIEffectLoader::Show() {
    // Restores the outer loader when Show ends, even by an exception, so that further loaders in
    // the outer effect get the right chain.
    const struct Creating {
        explicit Creating(const UIEffectLoader* loader) : outer(std::exchange(creating, loader)) {}
        ~Creating() { creating = outer; }
        const UIEffectLoader* const outer;
    } now(this);
    Engine::SceneObject& effect = ResourcesComponent::Instance().Instantiate(bundleName, effectName);
    effect.SetName("prefab");
    effect.SetParent(&Owner(), Engine::Placement::KeepWorld);
}

void UITextureLoader::Describe(Engine::Fields& fields) {
    BundleLoader::Describe(fields);
    fields("textureName", textureName);
}

void UITextureLoader::Show() {
    auto* const texture = ResourcesComponent::Instance().GetAsset<Engine::Texture>(bundleName, textureName);
    // A missing asset is an error, but an object without a RawImage is passed over in silence.
    if (!texture) throw std::runtime_error("not found asset: " + bundleName + " " + textureName);
    if (auto* const image = Owner().Get<Engine::RawImage>()) image->SetTexture(texture);
}

}  // namespace Model
