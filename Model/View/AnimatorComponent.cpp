/*
 * Starts a creature's animation states, follows them from update to update and reports when they
 * end. Play starts a state directly, whereas PlayWithTrans and PlayInTime leave a number and a
 * speed that Update later writes to the animator's parameters. Play and PlayWithTrans call Track,
 * which resets the bookkeeping that Update relies on. Update moves the camera, reports frames and,
 * at the end of the state, runs Finish, which calls back and starts the next queued state.
 * Callbacks may start other states or dispose the component, so the state is checked again after
 * them.
 */
#include "Model/View/AnimatorComponent.h"

#include "Engine/Core/Format.h"
#include "Engine/Core/Log.h"
#include "Model/Core/GameDefine.h"
#include "Model/Core/Log.h"
#include "Model/Res/ResourcesComponent.h"
#include "Model/View/ActionNameDefine.h"
#include "Model/View/CameraComponent.h"
#include "Model/View/Creature.h"
#include "Model/View/PositionHelper.h"

namespace Model {

void AnimatorComponent::Awake() {
    creature = GetParent<Creature>();
    animator = creature->Model().Get<Engine::Animator>();
    // An animator without a controller is treated like a missing one, so that the null checks
    // below cover both cases.
    if (animator && !animator->Controller()) animator = nullptr;
}

void AnimatorComponent::SetAnimatorController(bool isBattle) {
    if (!animator) return;
    const auto name = isBattle ? ActionNameDefine::BattleController : ActionNameDefine::NormalController;
    auto* const controller =
        ResourcesComponent::Instance().GetAsset<Engine::AnimatorController>(creature->BundleName, name);
    if (!controller) return Log::Error("The model " + creature->BundleName + " has no " + std::string(name));
    animator->SetController(controller);
    for (Engine::AnimationClip* const clip : controller->Clips()) animationClips[clip->Name()] = clip;
}

void AnimatorComponent::Play(std::string_view state, Callback callback, bool ignoreTimeScale) {
    if (state == playingState && state != ActionNameDefine::HURT) return;
    if (!animator || !HasState(state)) {
        if (callback) callback();
        return;
    }
    // Drops a number that PlayWithTrans or PlayInTime left, else the next Update would write it
    // and could lead the animator out of this state.
    motionType = -1;
    motionSpeed = 1;
    animator->unscaled = ignoreTimeScale;
    animator->Play(state);
    animator->Evaluate(0);
    finCb = std::move(callback);
    Track(state);
}

void AnimatorComponent::PlayWithTrans(std::string_view state) {
    if (!animator || state == playingState) return;
    // Only notes the number, such as 2 for "break_idle". An unknown name gives -1, with which
    // WriteParameters does nothing.
    motionType = GetActionIntDefine(state);
    motionSpeed = 1;
    Track(state);
}

void AnimatorComponent::Track(std::string_view state) {
    const Engine::AnimatorState now = animator->State();
    length = now.length;
    isLoop = now.loop;
    isStop = false;
    reportedFrame = -1;
    playingState = state;
}

int AnimatorComponent::GetActionIntDefine(std::string_view state) {
    const auto& names = ActionNameDefine::ACTION_NAME_LIST;
    const auto* const found = std::ranges::find(names, state);
    return found == std::end(names) ? -1 : static_cast<int>(found - names);
}

float AnimatorComponent::AnimationTime(int type) const {
    const auto found = animationClips.find(std::to_string(type));
    if (found == animationClips.end() || !found->second)
        throw std::invalid_argument("找不到该动作: " + std::to_string(type));
    return found->second->length;
}

void AnimatorComponent::PlayInTime(int type, float seconds) {
    const float speed = AnimationTime(type) / seconds;
    // A clip of 2 s that must take 0.5 s gets the speed 4. Zero seconds give infinity or NaN; the
    // negated range check rejects both, as comparisons with NaN are false.
    if (!(speed >= 0.01f && speed <= 1000)) {
        return Log::Error("motionSpeed数值异常, " + Engine::FormatArgument(speed).Text() + ", 此动作跳过");
    }
    motionSpeed = speed;
    motionType = type;
}

void AnimatorComponent::SetAnimatorSpeed(float speed) {
    if (!animator || animator->unscaled) return;
    stopSpeed = animator->speed;
    animator->speed = speed;
}

void AnimatorComponent::ResetAnimatorSpeed() {
    if (animator) animator->speed = stopSpeed;
}

void AnimatorComponent::PauseAnimator() {
    // A second pause returns here, else it would save the speed 0 and RunAnimator would restore
    // that.
    if (std::exchange(isStop, true) || !animator) return;
    stopSpeed = std::exchange(animator->speed, 0.0f);
}

void AnimatorComponent::RunAnimator() {
    if (std::exchange(isStop, false)) ResetAnimatorSpeed();
}

void AnimatorComponent::PlayCameraAnim(int newFov, int newFarClip) {
    if (!animator || !creature->CameraTrans()) return;
    fov = newFov;
    farClip = newFarClip;
    animator->unscaled = false;
    isPlayingCameraAnim = true;
}

void AnimatorComponent::StopCameraAnim() {
    // The flag is cleared before the callback, so a StopCameraAnim called from it returns at once.
    if (!std::exchange(isPlayingCameraAnim, false)) return;
    if (OnFinCb) OnFinCb();
    if (animator) animator->unscaled = false;
}

void AnimatorComponent::MoveCamera() const {
    if (!isPlayingCameraAnim || !creature->CameraTrans() || !creature->CameraTargetTrans()) return;
    const Engine::Vector3 place = creature->CameraTrans()->transform.Position();
    const Engine::Quaternion look =
        PositionHelper::GetVector3ToQuaternion(place, creature->CameraTargetTrans()->transform.Position());
    CameraComponent::Instance().UpdateCamera(place, look.ToEuler(),
                                             fov == 0 ? GameDefine::CAMERA_ANIM_FOV : static_cast<float>(fov),
                                             static_cast<float>(farClip));
}

void AnimatorComponent::Update() {
    if (isStop || playingState.empty() || !animator || !animator->Owner().IsActiveInHierarchy()) return;
    MoveCamera();
    const Engine::AnimatorState now = animator->State();
    const std::string state = playingState;
    const bool isCurrent = now.name == state && !now.inTransition;
    if (isCurrent && !isLoop) {
        // With frames of 33 ms, a state of 0.66 s gives 330 / 33 = 10 at half its time. The limit
        // of 1 keeps the number from growing after the end.
        ReportFrames(Engine::ToInt(std::min(now.normalizedTime, 1.0f) * length * 1000 /
                                   static_cast<float>(GameDefine::FRAME_TIME_MS)));
    }
    // Leaving the state in the animator, even by a transition, counts as its end, too. Comparing
    // with the copied name skips Finish if a frame callback has started another state.
    const bool isOver = !isCurrent || (!now.loop && now.normalizedTime >= 1);
    if (isOver && IsPlaying(state)) Finish();
    if (animator) WriteParameters();
}

void AnimatorComponent::ReportFrames(int upTo) {
    // Report each frame: at high speed, several pass between two updates.
    const std::string state = playingState;
    while (reportedFrame < upTo && IsPlaying(state)) {
        ++reportedFrame;
        if (OnAnimEventUpdate) OnAnimEventUpdate(state, reportedFrame);
    }
}

void AnimatorComponent::Finish() {
    animator->unscaled = false;
    isStop = true;
    StopCameraAnim();
    const Ref<AnimatorComponent> life(this);
    // Calls a copy, as the callback may replace finCb. `life` tells whether the component still
    // exists afterwards; if not, its members must not be touched.
    if (const Callback finished = finCb) finished();
    if (!life) return;
    playingState.clear();
    finCb = nullptr;
    if (willPlayStateQueue.empty()) return;
    const std::string next = std::move(willPlayStateQueue.front());
    willPlayStateQueue.pop_front();
    Play(next);
}

void AnimatorComponent::WriteParameters() {
    if (motionType == -1) return;
    SetFloatValue(ActionNameDefine::MOTION_SPEED, motionSpeed);
    SetIntValue(ActionNameDefine::STATE, motionType);
    motionType = -1;
    motionSpeed = 1;
}

void AnimatorComponent::Dispose() {
    if (IsDisposed()) return;
    // An empty name ends the loop in ReportFrames and keeps Update from calling Finish if a frame
    // callback disposes the component.
    playingState.clear();
    isPlayingCameraAnim = false;
    OnAnimEventUpdate = nullptr;
    OnFinCb = finCb = nullptr;
    animator = nullptr;
    Component::Dispose();
}

}  // namespace Model
