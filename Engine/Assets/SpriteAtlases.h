#pragma once

#include <functional>
#include <string>

#include "Engine/Render/Sprite.h"
#include "Engine/Scene/Fields.h"

namespace Engine {

// Loads atlases on demand. Templates name sprites as "atlas/sprite". When a sprite of a missing atlas is
// first needed, all subscribers are asked for the atlas, in the order of their subscription. One can deliver
// it immediately, later or never; until then, nothing is shown in its place.
class SpriteAtlases {
public:
    // Null and atlases with another tag are ignored: the request stays open.
    using Deliver = std::function<void(SpriteAtlas*)>;
    using Subscriber = void (*)(const std::string& tag, const Deliver& deliver);

    // Each subscriber is added only once. Open requests are repeated.
    static void Subscribe(Subscriber subscriber);
    static void Unsubscribe(Subscriber subscriber);
    // Repeats open requests. Call it after loading bundles: they may contain a missing atlas.
    static void RepeatRequests();
};

// A sprite as a setting of a behaviour: set by code, or named by a template.
class SpriteSetting {
public:
    SpriteSetting() = default;
    SpriteSetting(Sprite* sprite) : sprite(sprite) {}
    // Null also while the atlas is missing.
    Sprite* Get() const { return named ? FindNamed() : sprite.Get(); }

private:
    friend bool ReadField(SpriteSetting& value, std::string_view text, FieldReader&);
    struct Named;
    Sprite* FindNamed() const;

    Handle<Sprite> sprite;
    Named* named = nullptr;  // shared by all settings that name it
};

}  // namespace Engine
