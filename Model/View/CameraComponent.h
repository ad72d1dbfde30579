#pragma once

#include "Engine/Animation/Tween.h"
#include "Engine/Render/Camera.h"
#include "Model/Core/HostLayer.h"

namespace Model {

// Belongs on an object of a scene. Describes how the camera follows a team there.
class CameraFollowConfig : public Engine::Behaviour {
public:
    float maxDis = 2;    // distance to the target at which it moves with full speed
    float maxSpeed = 4;  // metres a second
    Engine::Vector3 Offset{0, 0.5f, 0.5f};

    void Describe(Engine::Fields& fields) override;
};

// The client's two cameras: the main camera renders the world, the UI camera the windows in front of it. Move
// the main camera only through this class. Poses are in world space, angles in degrees. A `fov` or `farClip` of 0
// keeps the current one.
class CameraComponent : public Component, public Singleton<CameraComponent> {
public:
    using Vector3 = Engine::Vector3;
    // Keys of recorded poses.
    static constexpr std::string_view BATTLE_START_POSE = "BattleEvent";
    static constexpr std::string_view BEFORE_ANIMATION_POSE = "StartCameraAnim";

    void Awake();

    Engine::Camera* MainCamera() const { return mainCamera.Get(); }
    Engine::Camera& UICamera() const { return Engine::Camera::Interface(); }
    void SetWorldCameraEnable(bool on) const;

    // Sets a scene's initial pose. Stops following.
    void Init(Vector3 pos, Vector3 angles, float fov, float farClip);
    // `fov` is for usual screens: taller ones add up to 5 degrees, to keep the view's width.
    void UpdateCamera(Vector3 pos, Vector3 angles, float fov, float farClip);
    void UpdateCameraByRealFov(Vector3 pos, Vector3 angles, float fov, float farClip);
    Vector3 GetCameraRot() const;

    // Stores the current pose, unless the key exists. Stops following.
    void Record(std::string_view key);
    void Recover(std::string_view key, bool removeKey);
    // Moves the camera away from the scene, and back to its pose at the start of the battle.
    void MoveOut();
    void MoveIn() { Recover(BATTLE_START_POSE, false); }
    static Vector3 GetMoveOutPos(Vector3 pos) { return pos + Vector3{5000, 5000, 5000}; }
    // Setting a pose stops the movement.
    void MoveTo(Vector3 pos, Vector3 angles, float seconds);

    void SetFollowCamera(CameraFollowConfig* config) { cameraConfig = config; }
    // Null stops following. With `isInit`, the camera keeps its current distance.
    void SetFollowTarget(Engine::SceneObject* target, bool isInit);
    Engine::SceneObject* FollowTarget() const { return followTarget.Get(); }

    // Starts with `strength` metres on every axis, `vibrato` times per second. Ignores the time scale.
    void ShakeCamera(float seconds, float strength, int vibrato);
    // Moves the camera with an object that a clip animates. `clipName` is the name of a bundle, its animator
    // controller and its only clip. If there is none, calls `finCb` immediately.
    void PlayCameraAnim(Engine::SceneObject* animTrans, const std::string& clipName,
                        std::function<void()> finCb);

    // Stops following, and deletes all stored poses.
    void Clean();

    // Returns the position on a canvas's plane at which an element covers a point of the world. Moves it so
    // that an element of this size stays on the screen.
    Vector3 WorldToUIWorld(const Engine::SceneObject& canvas, Vector3 pos, float w, float h) const;

    void LateUpdate();
    void Dispose() override;

private:
    struct CameraData {
        Vector3 Pos, Rot;
        float Fov, FarClip;
        Engine::Handle<Engine::SceneObject> Target;
    };
    Engine::Transform& MainTransform() const { return mainCamera->Owner().transform; }
    void FollowScreen();  // adapts the view to the window's aspect ratio
    void FollowAnimation();
    void EndAnimation();
    void Follow();

    Engine::Handle<Engine::Camera> mainCamera;
    float adjustRatio = 1;
    bool hasPose = false;  // a pose was set
    std::map<std::string, CameraData, std::less<>> recordCameraDataDic;

    bool isFollowingTarget = false;
    Engine::Handle<Engine::SceneObject> followTarget;
    Engine::Handle<CameraFollowConfig> cameraConfig;
    Vector3 followDir;   // from the camera to the point that it looks at
    Vector3 targetAVec;  // that point, which lags behind the target

    Engine::Handle<Engine::SceneObject> animTrans;
    std::string clipName;  // of the current animation, or empty
    std::function<void()> animFinCb;
    Engine::Tween shake, movement, rotation;
};

}  // namespace Model
