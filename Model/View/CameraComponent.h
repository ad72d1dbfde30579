#pragma once

#include "Engine/Animation/Tween.h"
#include "Engine/Render/Camera.h"
#include "Model/Core/HostLayer.h"

namespace Model {

// On an object of a scene: how the camera follows a team there.
class CameraFollowConfig : public Engine::Behaviour {
public:
    float maxDis = 2;    // it follows at its full speed when it is so far behind
    float maxSpeed = 4;  // metres a second
    Engine::Vector3 Offset{0, 0.5f, 0.5f};

    void Describe(Engine::Fields& fields) override;
};

// The client's two cameras: the main one films the world, the other one draws the windows over that.
// Whoever moves the main one does it here. Poses are in the world, angles in degrees; a field of view or far
// clip of 0 leaves the present one.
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

    // The pose that a scene begins with. It ends all following.
    void Init(Vector3 pos, Vector3 angles, float fov, float farClip);
    // Made for usual screens: on taller ones it sees up to 5 degrees more, so that it is as wide.
    void UpdateCamera(Vector3 pos, Vector3 angles, float fov, float farClip);
    void UpdateCameraByRealFov(Vector3 pos, Vector3 angles, float fov, float farClip);
    Vector3 GetCameraRot() const;

    // Remembers the present pose, unless there is one of this key, and ends following.
    void Record(std::string_view key);
    void Recover(std::string_view key, bool removeKey);
    // Out of sight of the scene, and back to the pose that the battle began with.
    void MoveOut();
    void MoveIn() { Recover(BATTLE_START_POSE, false); }
    static Vector3 GetMoveOutPos(Vector3 pos) { return pos + Vector3{5000, 5000, 5000}; }
    // Until it is placed anywhere.
    void MoveTo(Vector3 pos, Vector3 angles, float seconds);

    void SetFollowCamera(CameraFollowConfig* config) { cameraConfig = config; }
    // None ends it. With `isInit` the camera keeps the distance that it has now.
    void SetFollowTarget(Engine::SceneObject* target, bool isInit);
    Engine::SceneObject* FollowTarget() const { return followTarget.Get(); }

    // On every axis by `strength` metres at first, `vibrato` times a second. Slow motion doesn't touch it.
    void ShakeCamera(float seconds, float strength, int vibrato);
    // Lets the camera go where a clip moves the object. The clip is an animator controller that has the name
    // of its bundle and of its one clip. Without it the animation is over at once.
    void PlayCameraAnim(Engine::SceneObject* animTrans, const std::string& clipName,
                        std::function<void()> finCb);

    // Forgets whom to follow and all recorded poses.
    void Clean();

    // Where on the plane of a canvas an element must stand to cover a point of the world. An element of this
    // size stays on the screen.
    Vector3 WorldToUIWorld(const Engine::SceneObject& canvas, Vector3 pos, float w, float h) const;

    void LateUpdate();
    void Dispose() override;

private:
    struct CameraData {
        Vector3 Pos, Rot;
        float Fov, FarClip;
        Engine::Handle<Engine::SceneObject> Target;
    };
    Engine::Transform& Place() const { return mainCamera->Owner().transform; }
    void FollowScreen();  // whose shape changes with the window
    void FollowAnimation();
    void EndAnimation();
    void Follow();

    Engine::Handle<Engine::Camera> mainCamera;
    float adjustRatio = 1;
    bool hasPose = false;  // somebody has placed it
    std::map<std::string, CameraData, std::less<>> recordCameraDataDic;

    bool isFollowingTarget = false;
    Engine::Handle<Engine::SceneObject> followTarget;
    Engine::Handle<CameraFollowConfig> cameraConfig;
    Vector3 followDir;   // from the camera to the point that it follows
    Vector3 targetAVec;  // that point: it runs after the target

    Engine::Handle<Engine::SceneObject> animTrans;
    std::string clipName;  // of the animation that plays, empty when none does
    std::function<void()> animFinCb;
    Engine::Tween shake, way, turn;
};

}  // namespace Model
