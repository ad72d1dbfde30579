#pragma once

#include <functional>
#include <string>

#include "Engine/Render/Sprite.h"
#include "Engine/Scene/Fields.h"

namespace Engine {

// Templates name sprites as "atlas/sprite", and the atlas may come later. When an element first needs a
// sprite of an atlas that is not there, every subscriber is asked for it, in the order of subscribing.
// Whoever has the atlas delivers it: at once, later or never. Until then the element shows nothing.
class SpriteAtlases {
public:
    // An atlas with another tag, or none, is ignored, and the request stays open.
    using Deliver = std::function<void(SpriteAtlas*)>;
    using Subscriber = void (*)(const std::string& tag, const Deliver& deliver);

    // The same subscriber counts once. What is still open will be asked for again.
    static void Subscribe(Subscriber subscriber);
    static void Unsubscribe(Subscriber subscriber);
    // For whoever has loaded something: an atlas that was asked for in vain may be there now.
    static void AskAgain();
};

// A sprite as a setting of a behaviour: one that code gave it, or one that its template names.
class SpriteSetting {
public:
    SpriteSetting() = default;
    SpriteSetting(Sprite* sprite) : sprite(sprite) {}
    // None also while its atlas is on its way.
    Sprite* Get() const { return named ? FindNamed() : sprite.Get(); }

private:
    friend bool ReadField(SpriteSetting& value, std::string_view text, FieldReader&);
    struct Named;
    Sprite* FindNamed() const;

    Handle<Sprite> sprite;
    Named* named = nullptr;  // shared by all settings that name it
};

}  // namespace Engine
