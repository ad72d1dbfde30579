#pragma once

#include "Engine/Animation/Ease.h"
#include "Engine/Assets/SpriteAtlases.h"

namespace Engine {

// What a clip does with one property of one object. Templates.md tells how a clip is written.
struct AnimationTrack {
    enum Property { Position, Rotation, Scale, Size, Tint, Alpha, Picture, Active, Enabled };

    struct Key {
        float time = 0;
        Vector3 vector;
        Color color;
        bool on = false;
        SpriteSetting sprite;
    };

    std::string path;       // of the object below the animator's; empty: that itself
    std::string behaviour;  // the class that `Enabled` switches
    Property property = Position;
    Ease ease = Ease::Linear;  // from each key to the next
    std::vector<Key> keys;     // in the order of time, at least one

    // As an attribute: "alpha" or "Button.enabled", and "0: 0 | 0.3: 1". False when it makes no sense.
    bool Read(std::string_view name, std::string_view text, FieldReader& reader);
    void Apply(SceneObject& object, float seconds) const;
};

}  // namespace Engine
