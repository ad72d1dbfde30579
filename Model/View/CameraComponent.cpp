/*
 * Controls the pose and the lens of the main camera. Callers can set a pose directly, let the
 * camera glide, attach it to a moving target or an animated object, and store poses under keys to
 * return to them. LateUpdate applies the continuous sources in a fixed order, screen size,
 * animation, then target, so a followed target has the last word on position and rotation. Init
 * and UpdateCamera take fields of view meant for the reference screen and convert them; the camera
 * and the stored poses hold converted values.
 */
#include "Model/View/CameraComponent.h"

#include "Engine/Animation/Animator.h"
#include "Engine/Core/Application.h"
#include "Engine/Core/Log.h"
#include "Engine/Ui/Canvas.h"
#include "Model/Core/GameDefine.h"
#include "Model/Res/ResourcesComponent.h"
#include "Model/View/PositionHelper.h"

namespace Model {
namespace {

constexpr float GlobalClipRatio = 1.777f;  // height / width of the screens for which scenes are designed
constexpr float MostAdded = 5;             // degrees

float AdjustRatio() {
    const Engine::Vector2 screen = Engine::Screen::Size();
    // A screen of 1080 x 2160 gives 2 / 1.777 = 1.125. Screens that are wider in proportion than
    // the reference stay at 1, so their field of view isn't reduced.
    return std::max(screen.y / screen.x / GlobalClipRatio, 1.0f);
}

// Converts a scene's field of view to that for this screen, and back.
float RealFov(float fov, float ratio) { return std::min(ratio * fov, fov + MostAdded); }
// Takes the larger value where RealFov takes the smaller. At a ratio of 1.125, 60 becomes
// min(67.5, 65) = 65 and returns as max(57.8, 60) = 60; 30 becomes 33.75 and returns as 30.
float DesignedFov(float real, float ratio) { return std::max(real / ratio, real - MostAdded); }

}  // namespace

void CameraFollowConfig::Describe(Engine::Fields& fields) {
    fields("maxDis", maxDis)("maxSpeed", maxSpeed)("Offset", Offset);
}

void CameraComponent::Awake() {
    mainCamera = Engine::Camera::Main();
    adjustRatio = AdjustRatio();
    const Engine::Vector2 screen = Engine::Screen::Size();
    // Windows are designed for this width.
    constexpr float width = GameDefine::DES_WIDTH;
    Engine::Screen::SetSize({width, std::floor(width / screen.x * screen.y)});
}

void CameraComponent::SetWorldCameraEnable(bool on) const {
    if (mainCamera) mainCamera->SetEnabled(on);
}

void CameraComponent::Init(Vector3 pos, Vector3 angles, float fov, float farClip) {
    // Until then, Record stores nothing and FollowScreen leaves the camera's field of view alone.
    hasPose = true;
    UpdateCamera(pos, angles, fov, farClip);
    SetFollowTarget(nullptr, false);
}

void CameraComponent::UpdateCamera(Vector3 pos, Vector3 angles, float fov, float farClip) {
    UpdateCameraByRealFov(pos, angles, fov == 0 ? 0 : RealFov(fov, adjustRatio), farClip);
}

void CameraComponent::UpdateCameraByRealFov(Vector3 pos, Vector3 angles, float fov, float farClip) {
    if (!mainCamera) return;
    // A running MoveTo would overwrite the pose set here.
    movement.Kill();
    rotation.Kill();
    MainTransform().SetPosition(pos);
    if (fov != 0) mainCamera->fieldOfView = fov;
    if (farClip != 0) mainCamera->farPlane = farClip;
    MainTransform().SetRotation(Engine::Quaternion::FromEuler(angles));
}

Engine::Vector3 CameraComponent::GetCameraRot() const {
    return mainCamera ? MainTransform().EulerAngles() : Vector3();
}

void CameraComponent::Record(std::string_view key) {
    // The first pose under a key stays until Recover removes it or Clean is called; recording it
    // again changes nothing.
    if (!hasPose || !mainCamera || recordCameraDataDic.contains(key)) return;
    recordCameraDataDic[std::string(key)] = {MainTransform().Position(), MainTransform().EulerAngles(),
                                             mainCamera->fieldOfView, mainCamera->farPlane, followTarget};
    isFollowingTarget = false;
}

void CameraComponent::Recover(std::string_view key, bool removeKey) {
    const auto found = recordCameraDataDic.find(key);
    if (found == recordCameraDataDic.end()) return;
    const CameraData& data = found->second;
    shake.Kill();  // it would move the camera back to where the shaking began
    // The stored field of view already fits this screen; converting it again would widen it twice.
    UpdateCameraByRealFov(data.Pos, data.Rot, data.Fov, data.FarClip);
    followTarget = data.Target;
    isFollowingTarget = static_cast<bool>(followTarget);
    if (removeKey) recordCameraDataDic.erase(found);
}

void CameraComponent::MoveOut() {
    if (!mainCamera) return;
    shake.Kill();
    MainTransform().SetPosition(GetMoveOutPos(MainTransform().Position()));
}

void CameraComponent::MoveTo(Vector3 pos, Vector3 angles, float seconds) {
    // Else Follow would replace the pose in each LateUpdate during the move.
    isFollowingTarget = false;
    if (!mainCamera) return;
    movement = Engine::TweenPosition(mainCamera->Owner(), pos, seconds);
    rotation = Engine::TweenRotation(mainCamera->Owner(), angles, seconds);
}

void CameraComponent::SetFollowTarget(Engine::SceneObject* target, bool isInit) {
    followTarget = target;
    isFollowingTarget = target != nullptr;
    if (!target || !mainCamera) return;
    targetAVec = target->transform.Position();
    // The vector from the camera to the target fixes distance and view direction for Follow.
    // Without isInit, the earlier vector is kept.
    if (isInit) followDir = targetAVec - MainTransform().Position();
}

void CameraComponent::ShakeCamera(float seconds, float strength, int vibrato) {
    if (!mainCamera) return;
    shake.KillCompleted();  // else the next one would start from a displaced position
    shake = Engine::ShakePosition(mainCamera->Owner(),
                                  {.seconds = seconds, .strength = strength, .vibrato = vibrato});
    shake.SetUnscaled().SetEase(Engine::Ease::OutSine);
}

void CameraComponent::PlayCameraAnim(Engine::SceneObject* moved, const std::string& clip,
                                     std::function<void()> finCb) {
    if (!clipName.empty()) EndAnimation();
    try {
        ResourcesComponent::Instance().LoadBundle(clip);
        // Set only once the bundle is loaded: EndAnimation unloads the bundle named here.
        clipName = clip;
        animFinCb = std::move(finCb);
        auto* const controller = ResourcesComponent::Instance().GetAsset<Engine::AnimatorController>(clip);
        if (!moved || !controller) throw std::runtime_error("there is no camera clip '" + clip + "'");
        animTrans = moved;
        auto& player = moved->GetOrAdd<Engine::Animator>();
        player.SetController(controller);
        player.SetEnabled(true);
        player.Play(clip);
    } catch (...) {
        Engine::LogCaught("The camera can't be moved");
        // An empty name means that loading failed before the callback was moved. It is handed over
        // here, so that EndAnimation calls it on this path, too.
        if (clipName.empty()) animFinCb = std::move(finCb);
        EndAnimation();
    }
}

void CameraComponent::FollowAnimation() {
    if (clipName.empty()) return;
    // Animators stand still without a clip and on inactive objects: this would never end.
    const auto* const player =
        animTrans && animTrans->IsActiveInHierarchy() ? animTrans->Get<Engine::Animator>() : nullptr;
    const Engine::AnimatorState state = player ? player->State() : Engine::AnimatorState();
    if (state.name.empty() || state.normalizedTime >= 1) return EndAnimation();
    UpdateCamera(animTrans->transform.Position(), animTrans->transform.EulerAngles(), 0, 0);
}

void CameraComponent::EndAnimation() {
    if (auto* const player = animTrans ? animTrans->Get<Engine::Animator>() : nullptr) {
        player->SetController(nullptr);
        player->SetEnabled(false);
    }
    animTrans = nullptr;
    // Name and callback are cleared before the callback runs, so it can start the next animation
    // without ending this one twice.
    if (!clipName.empty()) ResourcesComponent::Instance().UnloadBundle(std::exchange(clipName, {}));
    if (const auto finished = std::exchange(animFinCb, nullptr)) finished();
}

void CameraComponent::Follow() {
    if (!isFollowingTarget || !followTarget || !mainCamera) return;
    const CameraFollowConfig standard;
    const CameraFollowConfig& config = cameraConfig ? *cameraConfig : standard;
    const Vector3 movement = followTarget->transform.Position() - targetAVec;
    // The speed is proportional to the distance.
    const float fraction = config.maxSpeed / config.maxDis * Engine::Application::Current().clock.Delta();
    const Vector3 moved = targetAVec + movement * Engine::Clamp01(fraction);
    // The target's height is ignored: y becomes Offset.y, so the camera stays at the height
    // Offset.y - followDir.y.
    targetAVec = Vector3{moved.x, 0, moved.z} + config.Offset;
    MainTransform().SetPosition(targetAVec - followDir);
    MainTransform().SetRotation(Engine::Quaternion::Look(followDir.Normalized()));
}

void CameraComponent::FollowScreen() {
    const float ratio = AdjustRatio();
    if (ratio == adjustRatio) return;
    const auto adjust = [&](float& fov) { fov = RealFov(DesignedFov(fov, adjustRatio), ratio); };
    if (hasPose && mainCamera) adjust(mainCamera->fieldOfView);
    for (auto& [key, data] : recordCameraDataDic) adjust(data.Fov);
    // Comes last, as the conversion above needs the ratio for which the stored values were made.
    adjustRatio = ratio;
}

void CameraComponent::LateUpdate() {
    FollowScreen();
    FollowAnimation();
    Follow();
}

void CameraComponent::Clean() {
    followTarget = nullptr;
    isFollowingTarget = false;
    recordCameraDataDic.clear();
}

void CameraComponent::Dispose() {
    if (IsDisposed()) return;
    Clean();
    Component::Dispose();
}

Engine::Vector3 CameraComponent::WorldToUIWorld(const Engine::SceneObject& canvas, Vector3 pos, float w,
                                                float h) const {
    if (!mainCamera) return {};
    const Vector3 screen = PositionHelper::LimitScreenPos(mainCamera->WorldToScreen(pos), w, h);
    // Goes back from the screen to the canvas plane as seen by the UI camera. If that finds no
    // point, the result is the zero vector, as without a main camera.
    return Engine::ScreenToPlane({screen.x, screen.y}, canvas.transform, &UICamera()).value_or(Vector3());
}

}  // namespace Model
