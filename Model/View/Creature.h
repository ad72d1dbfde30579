#pragma once

#include "Engine/Scene/SceneObject.h"
#include "Model/Core/HostLayer.h"

namespace Model {

// A model in a scene, which AnimatorComponent animates and MoveComponent moves. Doesn't own the model. For a
// hero's or monster's data and skills, see the game logic's class of this name.
class Creature : public Entity {
public:
    static constexpr std::string_view CAMERA_TRANS = "Camera";
    static constexpr std::string_view CAMERA_TARGET_TRANS = "CameraTarget";

    void Awake(Engine::SceneObject* model);

    Engine::SceneObject& Model() const { return *model; }  // throws once it is destroyed
    bool HasModel() const { return static_cast<bool>(model); }
    // The camera path of some models: the camera is at the first object and looks at the second.
    Engine::SceneObject* CameraTrans() const { return cameraTrans.Get(); }
    Engine::SceneObject* CameraTargetTrans() const { return cameraTargetTrans.Get(); }

    Engine::Vector3 Position() const { return Model().transform.Position(); }
    void SetPosition(Engine::Vector3 value) const { Model().transform.SetPosition(value); }
    Engine::Quaternion Rotation() const { return Model().transform.Rotation(); }
    void SetRotation(Engine::Quaternion value) const { Model().transform.SetRotation(value); }
    Engine::Vector3 Scale() const { return Model().transform.LocalScale(); }
    void SetScale(Engine::Vector3 value) const { Model().transform.SetLocalScale(value); }

    std::string BundleName;  // of the model and its animator controllers

private:
    Engine::Handle<Engine::SceneObject> model, cameraTrans, cameraTargetTrans;
};

}  // namespace Model
