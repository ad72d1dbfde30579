#pragma once

#include <set>

#include "Engine/Assets/SpriteAtlases.h"
#include "Engine/Render/Sprite.h"
#include "Hotfix/Core/LogicLayer.h"

namespace Hotfix {

class AtlasHelper {
public:
    // The atlases whose sprites a template shows.
    static std::vector<std::string> AtlasesOf(std::string_view uiName);
};

// Answers the engine's requests for sprite atlases: at once where the atlas is loaded, else when a window's
// load brings it. An atlas, its tag and its bundle have one name.
class AtlasManagerComponent : public Component, public Singleton<AtlasManagerComponent> {
public:
    void Awake();
    void OnAtlasRequested(const std::string& tag, const Engine::SpriteAtlases::Deliver& deliver);
    void OnAtlasLoaded(Engine::SpriteAtlas* atlas);
    // None when the atlas lacks it; the log then says so, once.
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
