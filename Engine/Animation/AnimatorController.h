#pragma once

#include "Engine/Assets/Asset.h"
#include "Engine/Core/Maths.h"

namespace Engine {

class SceneObject;

// A named movement of an object and what is below it.
class AnimationClip : public Asset {
public:
    float length = 0;  // in seconds
    bool loop = false;

    // What one property of one object does: Templates.md lists the properties.
    struct Track {
        std::string path;  // below the animator's object; empty: that itself
        std::string property;
        struct Key {
            float time;
            std::array<float, 4> value;
            std::string text;  // of properties that are no numbers
        };
        std::vector<Key> keys;
    };
    std::vector<Track> tracks;

    void Apply(SceneObject& root, float seconds) const;
};

// The states that an animator can play; each is named like its clip.
class AnimatorController : public Asset {
public:
    AnimationClip* Find(std::string_view name) const;
    std::vector<std::unique_ptr<AnimationClip>> clips;
    std::string defaultState;  // empty: none plays by itself
};

}  // namespace Engine
