#pragma once

#include "Engine/Scene/SceneObject.h"
#include "Model/Core/HostLayer.h"

namespace Model {

// A model that stands in a scene, with an AnimatorComponent that moves its limbs and a MoveComponent that
// moves it about. Whoever made the model destroys it. Who it is and what it can do in a battle is told by the
// game logic's class of this name.
class Creature : public Entity {
public:
    static constexpr std::string_view CAMERA_TRANS = "Camera";
    static constexpr std::string_view CAMERA_TARGET_TRANS = "CameraTarget";

    void Awake(Engine::SceneObject* model);

    Engine::SceneObject& Model() const { return *model; }  // throws once that is destroyed
    bool HasModel() const { return static_cast<bool>(model); }
    // The way of a camera that a model may carry: it stands at the one and looks at the other.
    Engine::SceneObject* CameraTrans() const { return cameraTrans.Get(); }
    Engine::SceneObject* CameraTargetTrans() const { return cameraTargetTrans.Get(); }

    Engine::Vector3 Position() const { return Model().transform.Position(); }
    void SetPosition(Engine::Vector3 value) const { Model().transform.SetPosition(value); }
    Engine::Quaternion Rotation() const { return Model().transform.Rotation(); }
    void SetRotation(Engine::Quaternion value) const { Model().transform.SetRotation(value); }
    Engine::Vector3 Scale() const { return Model().transform.LocalScale(); }
    void SetScale(Engine::Vector3 value) const { Model().transform.SetLocalScale(value); }

    std::string BundleName;  // that the model and its animator controllers come from

private:
    Engine::Handle<Engine::SceneObject> model, cameraTrans, cameraTargetTrans;
};

}  // namespace Model
