#pragma once

#include <deque>

#include "Engine/Animation/Animator.h"
#include "Model/Core/HostLayer.h"

namespace Model {

class Creature;

// Plays the actions of a creature: single ones by name, and continuous ones
// (ActionNameDefine::ACTION_NAME_LIST). Without an animator on the model, every action ends immediately.
class AnimatorComponent : public Component {
public:
    using Callback = std::function<void()>;

    void Awake();

    // Changes the controller. Clips of earlier ones can still be played.
    void SetAnimatorController(bool isBattle);
    // Calls `finCb` once when the state has ended, or immediately if there is no such state. Does nothing
    // (and never calls `finCb`) if the state is playing already, unless it is "hit", which restarts. The end
    // of a state that `finCb` starts isn't tracked.
    void Play(std::string_view state, Callback finCb = nullptr, bool ignoreTimeScale = false);
    void PlayWithTrans(std::string_view state);
    // Adds a state that is played after the current one.
    void AddPlayQueue(std::string state) { willPlayStateQueue.push_back(std::move(state)); }
    bool IsPlaying(std::string_view state) const { return state == playingState; }
    bool HasState(std::string_view state) const { return animationClips.contains(state); }
    float StateLength() const { return length; }  // of the current state, in seconds

    static int GetActionIntDefine(std::string_view state);
    // Plays a continuous action at the speed at which it takes this long. Its clip is named after its number.
    void PlayInTime(int motionType, float seconds);
    float AnimationTime(int motionType) const;

    // Access to the animator's parameters. Setting one that it doesn't have does nothing.
    bool HasParameter(std::string_view name) const { return animator && animator->HasParameter(name); }
    void SetFloatValue(std::string_view name, float value) {
        if (animator) animator->SetFloat(name, value);
    }
    void SetIntValue(std::string_view name, int value) {
        if (animator) animator->SetInt(name, value);
    }
    void SetBoolValue(std::string_view name, bool value) {
        if (animator) animator->SetBool(name, value);
    }
    void SetTrigger(std::string_view name) {
        if (animator) animator->SetTrigger(name);
    }

    // Does nothing during a state that ignores the time scale.
    void SetAnimatorSpeed(float speed);
    void ResetAnimatorSpeed();
    void PauseAnimator();
    void RunAnimator();

    // Moves the world camera along the model's camera path until the state ends. A `fov` of 0 means 75
    // degrees, a `farClip` of 0 keeps the current one.
    void PlayCameraAnim(int fov, int farClip);
    void StopCameraAnim();
    bool IsPlayingCameraAnim() const { return isPlayingCameraAnim; }

    // Called for each frame (33 ms) of a state that doesn't loop.
    std::function<void(const std::string& state, int frame)> OnAnimEventUpdate;
    Callback OnFinCb;  // called when the camera animation has ended

    void Update();
    void Dispose() override;

private:
    void Track(std::string_view state);
    void Finish();
    void MoveCamera() const;
    void WriteParameters();
    void ReportFrames(int upTo);

    Ref<Creature> creature;
    Engine::Handle<Engine::Animator> animator;
    std::map<std::string, Engine::Handle<Engine::AnimationClip>, std::less<>> animationClips;
    std::deque<std::string> willPlayStateQueue;

    std::string playingState;  // empty if no state is tracked
    Callback finCb;
    float length = 0;
    bool isLoop = false;
    bool isStop = true;
    int reportedFrame = -1;  // the last one for which OnAnimEventUpdate was called
    float stopSpeed = 1;
    int motionType = -1;  // to be set in the next update, or -1
    float motionSpeed = 1;

    bool isPlayingCameraAnim = false;
    int fov = 0, farClip = 0;
};

}  // namespace Model
