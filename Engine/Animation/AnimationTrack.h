#pragma once

#include "Engine/Animation/Ease.h"
#include "Engine/Assets/SpriteAtlases.h"

namespace Engine {

// How a clip animates one property of one object. Templates.md describes the format.
struct AnimationTrack {
    enum Property { Position, Rotation, Scale, Size, Tint, Alpha, Picture, Active, Enabled };

    struct Key {
        float time = 0;
        Vector3 vector;
        Color color;
        bool on = false;
        SpriteSetting sprite;
    };

    std::string path;       // of a descendant of the animator's object; empty: that object itself
    std::string behaviour;  // the class that `Enabled` switches on and off
    Property property = Position;
    Ease ease = Ease::Linear;  // from each key to the next
    std::vector<Key> keys;     // in the order of time, at least one

    // Parses an attribute, for instance "alpha" and "0: 0 | 0.3: 1". Returns false if it is invalid.
    bool Read(std::string_view name, std::string_view text, FieldReader& reader);
    void Apply(SceneObject& object, float seconds) const;
};

}  // namespace Engine
