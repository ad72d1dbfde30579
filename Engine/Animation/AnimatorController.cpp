/*
 * Applies a clip's pose to an object and its descendants, and finds a controller's clips by name.
 * Apply sets the skeleton's bones before the tracks, so a track has the last word where both move
 * the same object.
 */
#include "Engine/Animation/AnimatorController.h"

#include "Engine/Animation/AnimationTrack.h"
#include "Engine/Figures/Skeleton.h"

namespace Engine {

AnimationClip::AnimationClip(std::vector<AnimationTrack> tracks)
    : tracks(std::make_shared<const std::vector<AnimationTrack>>(std::move(tracks))) {}

void AnimationClip::Apply(SceneObject& root, float seconds) const {
    // This copy keeps the tracks alive to the end of the loop, which must not use other members,
    // as the clip may be gone by then.
    const auto keep = tracks;
    if (bones) {
        if (auto* skeleton = root.Get<Skeleton>()) skeleton->Pose(bones, seconds);
    }
    for (const AnimationTrack& track : *keep) {
        if (SceneObject* object = root.Find(track.path)) track.Apply(*object, seconds);
    }
}

// The controller's own clips come before the shared ones. Of shared clips with the same name the
// first counts, and handles that are null are skipped.
AnimationClip* AnimatorController::Find(std::string_view name) const {
    const auto found =
        std::find_if(clips.rbegin(), clips.rend(), [&](auto& clip) { return clip->Name() == name; });
    if (found != clips.rend()) return found->get();
    const auto shared =
        std::ranges::find_if(sharedClips, [&](const auto& clip) { return clip && clip->Name() == name; });
    return shared == sharedClips.end() ? nullptr : shared->Get();
}

std::vector<AnimationClip*> AnimatorController::Clips() const {
    std::vector<AnimationClip*> all;
    for (const auto& clip : clips) all.push_back(clip.get());
    for (const auto& clip : sharedClips) {
        if (clip) all.push_back(clip.Get());
    }
    return all;
}

}  // namespace Engine
