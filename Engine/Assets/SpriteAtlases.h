#pragma once

#include <functional>
#include <string>

namespace Engine {

class Sprite;
class SpriteAtlas;

// Templates name sprites as "atlas/sprite", and the atlas may come later. When an element first needs a
// sprite of an atlas that is not there, every subscriber is asked for it, in the order of subscribing.
// Whoever has the atlas delivers it: at once, later or never. Until then the element shows nothing.
class SpriteAtlases {
public:
    // An atlas with another tag, or none, is ignored, and the request stays open.
    using Deliver = std::function<void(SpriteAtlas*)>;
    using Subscriber = void (*)(const std::string& tag, const Deliver& deliver);

    // The same subscriber counts once.
    static void Subscribe(Subscriber subscriber);
    static void Unsubscribe(Subscriber subscriber);
};

}  // namespace Engine
