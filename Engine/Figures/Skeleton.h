#pragma once

#include "Engine/Figures/BoneMotion.h"
#include "Engine/Scene/Fields.h"

namespace Engine {

// The bones of the figure that its object is: scene objects below it, known by their names. What is put below
// a bone goes with it.
class Skeleton : public Behaviour {
public:
    // None when there is no such bone.
    SceneObject* Find(std::string_view bone) const;

    // Puts the bones where the motion has them at that time.
    void Pose(const std::shared_ptr<const BoneMotion>& motion, float seconds);
    // Keeps the pose of this moment, so that the next motion can begin from it.
    void Remember();
    // Takes the bones that share of the way back to the remembered pose.
    void MixRemembered(float share);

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
        std::vector<SceneObject*> bones;  // one a track, none where there is no such bone
    };
    const std::vector<SceneObject*>& Bind(const std::shared_ptr<const BoneMotion>& motion);

    std::vector<Binding> bindings;
    std::vector<Place> remembered;
};

}  // namespace Engine
