#pragma once

#include "Engine/Async/Task.h"
#include "Engine/Scene/Fields.h"

namespace Model {

// Shows an asset of another bundle on its object, and lets go of the bundle with it. What can't be loaded is
// logged, and the object stays empty.
class BundleLoader : public Engine::Behaviour {
public:
    void Describe(Engine::Fields& fields) override;
    void OnCreated() override;
    void OnDestroyed() override;

protected:
    std::string bundleName;
    bool isAsyncLoad = true;

private:
    // Whether the bundle is loaded beside the frames.
    virtual bool LoadsBesideFrames() const = 0;
    virtual const std::string& AssetName() const = 0;
    virtual void Show() = 0;
    static Engine::Task<> LoadAsync(Engine::Handle<BundleLoader> self, std::string bundle);

    bool holdsBundle = false;
};

// Puts an instance of an effect below its object. With `isAsyncLoad` it is there at once: the templates were
// made so.
class UIEffectLoader final : public BundleLoader {
public:
    void Describe(Engine::Fields& fields) override;
    void OnCreated() override;

private:
    bool LoadsBesideFrames() const override { return !isAsyncLoad; }
    const std::string& AssetName() const override { return effectName; }
    void Show() override;
    std::string effectName;
    // The effects around this one, and itself: a template may hold loaders, even one that names it.
    std::vector<std::string> partOf;
    static inline const UIEffectLoader* making = nullptr;  // whose effect is made right now
};

// Gives the raw image on its object a texture.
class UITextureLoader final : public BundleLoader {
public:
    void Describe(Engine::Fields& fields) override;

private:
    bool LoadsBesideFrames() const override { return isAsyncLoad; }
    const std::string& AssetName() const override { return textureName; }
    void Show() override;
    std::string textureName;
};

}  // namespace Model
