#pragma once

#include <memory>

#include "Engine/Assets/Asset.h"

namespace Engine {

class SceneObject;
struct AnimationTrack;

// A named movement of an object and of what is below it.
class AnimationClip : public Asset {
public:
    explicit AnimationClip(std::vector<AnimationTrack> tracks);
    float length = 0;  // in seconds
    bool loop = false;

    // Puts the object into the pose of that moment.
    void Apply(SceneObject& root, float seconds) const;

private:
    // Shared with a pose that is being applied, as that may unload the clip.
    std::shared_ptr<const std::vector<AnimationTrack>> tracks;
};

// The states that an animator can play; each is named like its clip.
class AnimatorController : public Asset {
public:
    // The last one of that name, or none.
    AnimationClip* Find(std::string_view name) const;

    std::vector<std::unique_ptr<AnimationClip>> clips;
    std::string defaultState;  // empty: none plays by itself
};

}  // namespace Engine
