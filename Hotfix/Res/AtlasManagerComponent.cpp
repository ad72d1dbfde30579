/*
 * Matches atlas requests from the engine with the atlases that windows load. A request is answered
 * at once if the atlas is there, otherwise its callback waits in `tagActions` until OnAtlasLoaded
 * is called with an atlas of that name.
 */
#include "Hotfix/Res/AtlasManagerComponent.h"

#include "Engine/Core/Format.h"
#include "Hotfix/Config/ConfigComponent.h"
#include "Hotfix/Config/Rows/Social.h"
#include "Hotfix/Core/Log.h"
#include "Hotfix/Res/ResComponent.h"

namespace Hotfix {

std::vector<std::string> AtlasHelper::AtlasesOf(std::string_view uiName) {
    const ui_atlas_proto* row = ConfigComponent::Get<ui_atlas_proto>(uiName);
    return row ? row->atlases : std::vector<std::string>();
}

void AtlasManagerComponent::Awake() {
    Engine::SpriteAtlases::Subscribe(
        [](const std::string& tag, const Engine::SpriteAtlases::Deliver& deliver) {
            // Looks up the manager at each request instead of capturing `this`, so a request
            // without a manager is ignored.
            if (auto* manager = InstanceOrNone()) manager->OnAtlasRequested(tag, deliver);
        });
}

void AtlasManagerComponent::OnAtlasRequested(const std::string& tag,
                                             const Engine::SpriteAtlases::Deliver& deliver) {
    if (auto* atlas = ResComponent::Instance().GetAsset<Engine::SpriteAtlas>(tag, tag)) {
        deliver(atlas);
    } else {
        tagActions[tag] = deliver;
    }
}

Engine::Sprite* AtlasManagerComponent::SpriteOf(const Engine::SpriteAtlas& atlas, std::string_view name) {
    Engine::Sprite* const sprite = atlas.Get(name);
    // Inserting succeeds once for each pair of atlas and sprite, so a window that asks for the
    // same missing sprite on every refresh logs a single error.
    if (!sprite && missingSprites.insert(atlas.Name() + "/" + std::string(name)).second)
        Log::Error(Engine::Format("The atlas '{0}' has no sprite '{1}'", atlas.Name(), name));
    return sprite;
}

void AtlasManagerComponent::OnAtlasLoaded(Engine::SpriteAtlas* atlas) {
    const auto waiting = atlas ? tagActions.find(atlas->Name()) : tagActions.end();
    if (waiting == tagActions.end()) return;
    // Takes the callback out and erases the entry before the call, so that a new request for the
    // same tag from inside the callback isn't erased with it.
    const auto deliver = std::move(waiting->second);
    tagActions.erase(waiting);
    deliver(atlas);
}

}  // namespace Hotfix
