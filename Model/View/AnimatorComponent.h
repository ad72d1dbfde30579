#pragma once

#include <deque>

#include "Engine/Animation/Animator.h"
#include "Model/Core/HostLayer.h"

namespace Model {

class Creature;

// Plays the actions of a creature, each once by its name, and otherwise what it does until told otherwise
// (ActionNameDefine::ACTION_NAME_LIST). A model without an animator has every action over at once.
class AnimatorComponent : public Component {
public:
    using Callback = std::function<void()>;

    void Awake();

    // Its clips can be played from now on, besides those of earlier controllers.
    void SetAnimatorController(bool isBattle);
    // The callback runs once, when the state has ended: at once when there is no such state. While it plays,
    // the same state is ignored together with its callback, except "hit", which begins anew. A state that
    // begins inside the callback is not followed.
    void Play(std::string_view state, Callback finCb = nullptr, bool ignoreTimeScale = false);
    void PlayWithTrans(std::string_view state);
    // Those that are still to come when the present one has ended.
    void AddPlayQueue(std::string state) { willPlayStateQueue.push_back(std::move(state)); }
    bool IsPlaying(std::string_view state) const { return state == playingState; }
    bool HasState(std::string_view state) const { return animationClips.contains(state); }
    float StateLength() const { return length; }  // in seconds, of the present state

    static int GetActionIntDefine(std::string_view state);
    // Makes an action that is kept up, by its number, last so many seconds. Its clip is named by the number.
    void PlayInTime(int motionType, float seconds);
    float AnimationTime(int motionType) const;

    // Not for a state that ignores the time scale.
    void SetAnimatorSpeed(float speed);
    void ResetAnimatorSpeed();
    void PauseAnimator();
    void RunAnimator();

    // The world camera goes the way that the model carries, until the state ends. 0 degrees are 75, and a far
    // clip of 0 leaves the present one.
    void PlayCameraAnim(int fov, int farClip);
    void StopCameraAnim();
    bool IsPlayingCameraAnim() const { return isPlayingCameraAnim; }

    // Hears of each frame (of 33 ms) of a state that plays once.
    std::function<void(const std::string& state, int frame)> OnAnimEventUpdate;
    Callback OnFinCb;  // the camera's way has ended

    void Update();
    void Dispose() override;

private:
    void Follow(std::string_view state);
    void Finish();
    void MoveCamera() const;
    void WriteParameters();
    void TellFrames(int upTo);

    Ref<Creature> creature;
    Engine::Handle<Engine::Animator> animator;
    std::map<std::string, Engine::Handle<Engine::AnimationClip>, std::less<>> animationClips;
    std::deque<std::string> willPlayStateQueue;

    std::string playingState;  // empty: nobody waits for an end
    Callback finCb;
    float length = 0;
    bool isLoop = false;
    bool isStop = true;
    int toldFrame = -1;  // the last one that was told
    float stopSpeed = 1;
    int motionType = -1;  // to be set with the next update; -1: nothing
    float motionSpeed = 1;

    bool isPlayingCameraAnim = false;
    int fov = 0, farClip = 0;
};

}  // namespace Model
