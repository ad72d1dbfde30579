#pragma once

#include <memory>

#include "Engine/Assets/Asset.h"
#include "Engine/Scene/Fields.h"

namespace Engine {

class SceneObject;
struct AnimationTrack;
struct BoneMotion;

// An animation of an object and its descendants.
class AnimationClip : public Asset {
public:
    explicit AnimationClip(std::vector<AnimationTrack> tracks);
    float length = 0;  // in seconds
    bool loop = false;
    // For the object's Skeleton, if it has one.
    std::shared_ptr<const BoneMotion> bones;
    // In the order of time: a blow lands, a foot touches the ground.
    struct Event {
        float time;  // in seconds
        std::string name;
    };
    std::vector<Event> events;

    // Applies the pose of this time.
    void Apply(SceneObject& root, float seconds) const;

private:
    // Shared with Apply, because a track may unload the clip.
    std::shared_ptr<const std::vector<AnimationTrack>> tracks;
};

// A named value of an animator that code can set.
struct AnimatorParameter {
    enum Kind { Float, Int, Bool, Trigger } kind = Float;
    std::string name;
    float value = 0;  // initial value
};
template <>
struct EnumNames<AnimatorParameter::Kind> {
    static constexpr std::string_view names[] = {"float", "int", "bool", "trigger"};
};

// Changes to another state, whichever is playing, when a parameter is set to a value.
struct AnimatorTransition {
    std::string to;
    std::string when;  // the parameter
    float is = 0;
    float seconds = 0;  // of blending, if it is a figure
    std::string speed;  // a parameter by which the speed of that state is multiplied; may be empty
};

// The states that an animator can play. Each has the name of its clip.
class AnimatorController : public Asset {
public:
    // Returns the last clip of this name, or null.
    AnimationClip* Find(std::string_view name) const;
    std::vector<AnimationClip*> Clips() const;

    std::vector<std::unique_ptr<AnimationClip>> clips;
    std::vector<Handle<AnimationClip>> sharedClips;  // owned by a model
    std::string defaultState;                        // played automatically, unless it is empty
    std::vector<AnimatorParameter> parameters;
    std::vector<AnimatorTransition> transitions;
};

}  // namespace Engine
