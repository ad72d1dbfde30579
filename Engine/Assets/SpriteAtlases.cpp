/*
 * Finds sprites by "atlas/sprite" names and asks subscribers for atlases that aren't there.
 * ReadField links a setting to a shared Named entry, and FindNamed resolves it when the sprite is
 * needed. The Tag of an atlas, shared by its sprites, holds the delivered atlas and whether a
 * request is open.
 */
#include "Engine/Assets/SpriteAtlases.h"

#include "Engine/Core/Log.h"

namespace Engine {
namespace {

std::vector<SpriteAtlases::Subscriber>& Subscribers() {
    static std::vector<SpriteAtlases::Subscriber> subscribers;
    return subscribers;
}

struct Tag {
    Handle<SpriteAtlas> atlas;
    bool isAsked = false;
};

std::map<std::string, Tag, std::less<>>& Tags() {
    static std::map<std::string, Tag, std::less<>> tags;
    return tags;
}

void Ask(const std::string& name, Tag& tag) {
    // Set before the calls, because a subscriber may deliver at once and clear it again.
    tag.isAsked = true;
    // May be called much later. The references stay valid because entries of Tags are never erased
    // and a map doesn't move them.
    const SpriteAtlases::Deliver deliver = [&name, &tag](SpriteAtlas* atlas) {
        if (!atlas || atlas->Name() != name) return;
        tag.atlas = atlas;
        tag.isAsked = false;
    };
    // Iterates over a copy, as a subscriber may change the list.
    for (const auto subscriber : std::vector(Subscribers())) {
        try {
            subscriber(name, deliver);
        } catch (...) {
            LogCaught("The request for the atlas '" + name + "' failed");
        }
    }
}

}  // namespace

void SpriteAtlases::Subscribe(Subscriber subscriber) {
    auto& subscribers = Subscribers();
    if (std::ranges::find(subscribers, subscriber) == subscribers.end()) subscribers.push_back(subscriber);
    RepeatRequests();  // a restart at the login drops requests that were open
}

void SpriteAtlases::RepeatRequests() {
    // Only clears the flags; FindNamed asks again when a sprite is next needed.
    for (auto& [name, tag] : Tags()) tag.isAsked = false;
}

void SpriteAtlases::Unsubscribe(Subscriber subscriber) { std::erase(Subscribers(), subscriber); }

struct SpriteSetting::Named {
    const std::string& atlasName;
    Tag& tag;
    std::string name;
    Handle<Sprite> sprite;
    std::uint32_t missedIn = 0;  // instance id of an atlas that lacks it
};

Sprite* SpriteSetting::FindNamed() const {
    if (Sprite* there = named->sprite.Get()) return there;
    if (!named->tag.atlas && !named->tag.isAsked) Ask(named->atlasName, named->tag);
    SpriteAtlas* const atlas = named->tag.atlas.Get();
    // An atlas that lacks the sprite is searched and logged once; another instance is searched
    // anew.
    if (!atlas || named->missedIn == atlas->InstanceId()) return nullptr;
    named->sprite = atlas->Get(named->name);
    if (!named->sprite) {
        named->missedIn = atlas->InstanceId();
        WriteLog(LogLevel::Error, "The atlas '" + atlas->Name() + "' has no sprite '" + named->name + "'");
    }
    return named->sprite.Get();
}

bool ReadField(SpriteSetting& value, std::string_view text, FieldReader&) {
    static std::map<std::string, SpriteSetting::Named, std::less<>> all;
    // Splits at the first slash: "ui/icons/ok" means sprite "icons/ok" of atlas "ui".
    const auto slash = text.find('/');
    if (slash == text.npos) return false;
    auto found = all.find(text);
    if (found == all.end()) {
        auto& tag = *Tags().try_emplace(std::string(text.substr(0, slash))).first;
        found = all.try_emplace(std::string(text), tag.first, tag.second, std::string(text.substr(slash + 1)))
                    .first;
    }
    // Drops a sprite that was set by code.
    value = nullptr;
    value.named = &found->second;
    return true;
}

}  // namespace Engine
