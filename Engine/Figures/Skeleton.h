#pragma once

#include "Engine/Figures/BoneMotion.h"
#include "Engine/Scene/Fields.h"

namespace Engine {

// The bones of a figure: descendants of its object, found by their names. Objects that are attached to a bone
// move with it.
class Skeleton : public Behaviour {
public:
    // Returns the bone of this name, or null.
    SceneObject* Find(std::string_view bone) const;

    // Applies the pose that the motion has at this time.
    void Pose(const std::shared_ptr<const BoneMotion>& motion, float seconds);
    // Stores the current pose, so that the next motion can blend from it.
    void StorePose();
    // Blends the current pose with the stored one. At 1, only the stored one is left.
    void BlendStoredPose(float share);

    std::vector<Handle<SceneObject>> bones;

    void Describe(Fields& fields) override { fields("bones", bones); }

private:
    struct Place {
        Vector3 position;
        Quaternion rotation;
        Vector3 scale;
    };
    struct Binding {
        std::shared_ptr<const BoneMotion> motion;
        std::vector<SceneObject*> bones;  // one per track; null if there is no such bone
    };
    const std::vector<SceneObject*>& Bind(const std::shared_ptr<const BoneMotion>& motion);

    std::vector<Binding> bindings;
    std::vector<Place> storedPose;
};

}  // namespace Engine
