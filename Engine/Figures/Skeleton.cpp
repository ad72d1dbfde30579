/*
 * Poses a figure's bones from sampled motions and blends between poses. Each motion is bound once
 * to the bones its tracks name, and the binding is reused until one of those bones is destroyed.
 * For a transition, the old pose is stored first; afterwards each new pose is applied and then
 * mixed with the stored one.
 */
#include "Engine/Figures/Skeleton.h"

namespace Engine {
namespace {

// Normalized linear interpolation: cheap, and accurate enough between two frames.
Quaternion Between(const Quaternion& a, const Quaternion& b, float t) {
    // A quaternion and its negative are the same rotation. Flipping the sign when the dot product
    // is negative takes the shorter way round.
    const float side = a.x * b.x + a.y * b.y + a.z * b.z + a.w * b.w < 0 ? -t : t;
    const Quaternion q{a.x * (1 - t) + b.x * side, a.y * (1 - t) + b.y * side, a.z * (1 - t) + b.z * side,
                       a.w * (1 - t) + b.w * side};
    const float length = std::sqrt(q.x * q.x + q.y * q.y + q.z * q.z + q.w * q.w);
    return length > 0 ? Quaternion{q.x / length, q.y / length, q.z / length, q.w / length} : a;
}
Vector3 Between(const Vector3& a, const Vector3& b, float t) { return a + (b - a) * t; }

template <class T>
T At(const std::vector<T>& values, std::size_t frame, float part) {
    // Past the end the last value holds, which also makes a list with one value serve all frames.
    // The list must not be empty.
    if (frame + 1 >= values.size()) return values.back();
    return part > 0 ? Between(values[frame], values[frame + 1], part) : values[frame];
}

}  // namespace

SceneObject* Skeleton::Find(std::string_view name) const {
    for (const Handle<SceneObject>& bone : bones) {
        if (bone && bone->Name() == name) return bone.Get();
    }
    return nullptr;
}

// Returns one entry per track, in the order of the tracks, with null for bones the figure lacks.
// The binding shares ownership of the motion, so its address can't be reused by another motion
// while the entry exists.
const std::vector<SceneObject*>& Skeleton::Bind(const std::shared_ptr<const BoneMotion>& motion) {
    // Search all bones again if one has been destroyed.
    for (auto binding = bindings.begin(); binding != bindings.end(); ++binding) {
        if (binding->motion != motion) continue;
        if (std::ranges::none_of(binding->bones, [](auto* bone) { return bone && bone->IsDestroyed(); })) {
            return binding->bones;
        }
        bindings.erase(binding);
        break;
    }
    Binding& made = bindings.emplace_back(Binding{motion, {}});
    for (const BoneMotion::Track& track : motion->tracks) made.bones.push_back(Find(track.bone));
    return made.bones;
}

void Skeleton::Pose(const std::shared_ptr<const BoneMotion>& motion, float seconds) {
    const std::vector<SceneObject*>& bound = Bind(motion);
    const float place = std::max(seconds, 0.0f) / BoneMotion::FrameSeconds;
    // If rounding puts place at 2.9999, this still gives frame 3, and the slightly negative rest
    // is raised to 0 below.
    const float whole = std::floor(place + 1e-3f);  // tolerates rounding errors just before a frame
    const auto frame = static_cast<std::size_t>(whole);
    const float part = std::max(place - whole, 0.0f);
    for (std::size_t i = 0; i < bound.size(); ++i) {
        if (!bound[i]) continue;
        Transform& bone = bound[i]->transform;
        const BoneMotion::Track& track = motion->tracks[i];
        if (!track.rotations.empty()) bone.SetLocalRotation(At(track.rotations, frame, part));
        if (!track.positions.empty()) bone.SetLocalPosition(At(track.positions, frame, part));
        if (!track.scales.empty()) bone.SetLocalScale(At(track.scales, frame, part));
    }
}

void Skeleton::StorePose() {
    storedPose.clear();
    for (const Handle<SceneObject>& bone : bones) {
        if (!bone) {
            // A placeholder, so that the indices keep matching those of the bones.
            storedPose.push_back({{}, {}, {1, 1, 1}});
            continue;
        }
        const Transform& transform = bone->transform;
        storedPose.push_back({transform.LocalPosition(), transform.LocalRotation(), transform.LocalScale()});
    }
}

// Works on the pose the bones have now, so apply the motion's pose before each call; otherwise the
// blends add up. At 0 the current pose stays.
void Skeleton::BlendStoredPose(float share) {
    for (std::size_t i = 0; i < bones.size() && i < storedPose.size(); ++i) {
        if (!bones[i]) continue;
        Transform& bone = bones[i]->transform;
        const Place& from = storedPose[i];
        bone.SetLocalRotation(Between(bone.LocalRotation(), from.rotation, share));
        bone.SetLocalPosition(Between(bone.LocalPosition(), from.position, share));
        // Don't blend the scale: parts that open or close by it do so immediately.
    }
}

}  // namespace Engine
