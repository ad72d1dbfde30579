#pragma once

#include <memory>

#include "Engine/Assets/Asset.h"
#include "Engine/Scene/Fields.h"

namespace Engine {

class SceneObject;
struct AnimationTrack;
struct BoneMotion;

// A named movement of an object and of what is below it.
class AnimationClip : public Asset {
public:
    explicit AnimationClip(std::vector<AnimationTrack> tracks);
    float length = 0;  // in seconds
    bool loop = false;
    // For the skeleton of the object, when it has one.
    std::shared_ptr<const BoneMotion> bones;
    // What happens in it, in the order of time: a blow lands, a foot meets the ground.
    struct Event {
        float time;  // in seconds
        std::string name;
    };
    std::vector<Event> events;

    // Puts the object into the pose of that moment.
    void Apply(SceneObject& root, float seconds) const;

private:
    // Shared with a pose that is being applied, as that may unload the clip.
    std::shared_ptr<const std::vector<AnimationTrack>> tracks;
};

// What code may set in an animator by its name.
struct AnimatorParameter {
    enum Kind { Float, Int, Bool, Trigger } kind = Float;
    std::string name;
    float value = 0;  // at first
};
template <>
struct EnumNames<AnimatorParameter::Kind> {
    static constexpr std::string_view names[] = {"float", "int", "bool", "trigger"};
};

// Whatever plays: once a parameter is set to a value, another state follows.
struct AnimatorTransition {
    std::string to;
    std::string when;  // the parameter
    float is = 0;
    float seconds = 0;  // in which a figure goes from one pose to the other
    std::string speed;  // a parameter that the speed of that state is multiplied by; may be empty
};

// The states that an animator can play; each is named like its clip.
class AnimatorController : public Asset {
public:
    // The last one of that name, or none.
    AnimationClip* Find(std::string_view name) const;
    std::vector<AnimationClip*> Clips() const;

    std::vector<std::unique_ptr<AnimationClip>> clips;
    std::vector<Handle<AnimationClip>> sharedClips;  // that came with a model
    std::string defaultState;                        // empty: none plays by itself
    std::vector<AnimatorParameter> parameters;
    std::vector<AnimatorTransition> transitions;
};

}  // namespace Engine
