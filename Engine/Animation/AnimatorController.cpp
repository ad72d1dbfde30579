#include "Engine/Animation/AnimatorController.h"

#include "Engine/Animation/AnimationTrack.h"

namespace Engine {

AnimationClip::AnimationClip(std::vector<AnimationTrack> tracks)
    : tracks(std::make_shared<const std::vector<AnimationTrack>>(std::move(tracks))) {}

void AnimationClip::Apply(SceneObject& root, float seconds) const {
    const auto keep = tracks;
    for (const AnimationTrack& track : *keep) {
        if (SceneObject* object = root.Find(track.path)) track.Apply(*object, seconds);
    }
}

AnimationClip* AnimatorController::Find(std::string_view name) const {
    const auto found =
        std::find_if(clips.rbegin(), clips.rend(), [&](auto& clip) { return clip->Name() == name; });
    return found == clips.rend() ? nullptr : found->get();
}

}  // namespace Engine
