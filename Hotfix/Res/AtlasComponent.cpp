/*
 * Finds a sprite in two steps: LoadSpriteAtlas gets the atlas from the window's assets or the
 * cache, then AtlasManagerComponent looks up the sprite and logs a missing one.
 */
#include "Hotfix/Res/AtlasComponent.h"

#include "Hotfix/Res/AtlasManagerComponent.h"

namespace Hotfix {

void AtlasComponent::Awake(UIAssetComponent* assets) { uiAssetComponent = assets; }

Engine::SpriteAtlas* AtlasComponent::LoadSpriteAtlas(std::string_view atlasName) {
    auto cached = cacheAtlases.find(atlasName);
    if (cached == cacheAtlases.end()) {
        auto* atlas = uiAssetComponent->GetAsset<Engine::SpriteAtlas>(atlasName);
        // A null atlas is stored too, which is what prevents a second attempt.
        cached = cacheAtlases.emplace(atlasName, atlas).first;
    }
    return cached->second.Get();
}

Engine::Sprite* AtlasComponent::Find(std::string_view atlasName, std::string_view spriteName) {
    const auto* atlas = LoadSpriteAtlas(atlasName);
    return atlas ? AtlasManagerComponent::Instance().SpriteOf(*atlas, spriteName) : nullptr;
}

}  // namespace Hotfix
