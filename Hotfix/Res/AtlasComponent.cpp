#include "Hotfix/Res/AtlasComponent.h"

namespace Hotfix {

void AtlasComponent::Awake(UIAssetComponent* assets) {
    uiAssetComponent = assets;
    cacheAtlases.clear();
}

Engine::SpriteAtlas* AtlasComponent::LoadSpriteAtlas(std::string_view atlasName) {
    auto cached = cacheAtlases.find(atlasName);
    if (cached == cacheAtlases.end()) {
        auto* atlas = uiAssetComponent->GetAsset<Engine::SpriteAtlas>(atlasName);
        cached = cacheAtlases.emplace(atlasName, atlas).first;
    }
    return cached->second.Get();
}

Engine::Sprite* AtlasComponent::Find(std::string_view atlasName, std::string_view spriteName) {
    const auto* atlas = LoadSpriteAtlas(atlasName);
    return atlas ? atlas->Get(spriteName) : nullptr;
}

}  // namespace Hotfix
