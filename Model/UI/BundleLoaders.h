#pragma once

#include "Engine/Async/Task.h"
#include "Engine/Scene/Fields.h"

namespace Model {

// Shows an asset of another bundle on its object, and releases the bundle with the object. If the bundle
// can't be loaded or lacks the asset, logs that and shows nothing.
class BundleLoader : public Engine::Behaviour {
public:
    void Describe(Engine::Fields& fields) override;
    void OnCreated() override;
    void OnDestroyed() override;

protected:
    std::string bundleName;
    bool isAsyncLoad = true;

private:
    // Returns true if the bundle is loaded asynchronously.
    virtual bool LoadsAsync() const = 0;
    virtual const std::string& AssetName() const = 0;
    virtual void Show() = 0;
    static Engine::Task<> LoadAsync(Engine::Handle<BundleLoader> self, std::string bundle);

    bool holdsBundle = false;
};

// Creates an instance of an effect below its object. Here, `isAsyncLoad` loads it synchronously: existing
// templates rely on that.
class UIEffectLoader final : public BundleLoader {
public:
    void Describe(Engine::Fields& fields) override;
    void OnCreated() override;

private:
    bool LoadsAsync() const override { return !isAsyncLoad; }
    const std::string& AssetName() const override { return effectName; }
    void Show() override;
    std::string effectName;
    // This effect and those that contain it: an effect's template may have loaders, even one for itself.
    std::vector<std::string> containers;
    static inline const UIEffectLoader* creating = nullptr;  // whose effect is being created
};

// Sets the texture of its object's RawImage.
class UITextureLoader final : public BundleLoader {
public:
    void Describe(Engine::Fields& fields) override;

private:
    bool LoadsAsync() const override { return isAsyncLoad; }
    const std::string& AssetName() const override { return textureName; }
    void Show() override;
    std::string textureName;
};

}  // namespace Model
