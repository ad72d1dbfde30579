#pragma once

#include <set>

#include "Engine/Assets/SpriteAtlases.h"
#include "Engine/Render/Sprite.h"
#include "Hotfix/Core/LogicLayer.h"

namespace Hotfix {

class AtlasHelper {
public:
    // Returns the atlases that a template uses (ui_atlas_proto).
    static std::vector<std::string> AtlasesOf(std::string_view uiName);
};

// Answers the engine's requests for sprite atlases: immediately if the atlas is loaded, otherwise as soon as
// a window loads it. An atlas, its tag and its bundle have the same name.
class AtlasManagerComponent : public Component, public Singleton<AtlasManagerComponent> {
public:
    void Awake();
    void OnAtlasRequested(const std::string& tag, const Engine::SpriteAtlases::Deliver& deliver);
    void OnAtlasLoaded(Engine::SpriteAtlas* atlas);
    // Returns null if the atlas doesn't have the sprite, and logs that once.
    Engine::Sprite* SpriteOf(const Engine::SpriteAtlas& atlas, std::string_view name);

private:
    std::set<std::string> missingSprites;
    std::map<std::string, Engine::SpriteAtlases::Deliver> tagActions;
};

class AtlasLoadedEvent : public AEvent<Engine::SpriteAtlas*> {
public:
    void Run(Engine::SpriteAtlas* atlas) override { AtlasManagerComponent::Instance().OnAtlasLoaded(atlas); }
};

}  // namespace Hotfix
