#pragma once

#include "Engine/Animation/Animator.h"
#include "Hotfix/UI/UI.h"

namespace Hotfix {

// Plays animations of a window and reports when they have finished. Windows without an animator get one with
// the clips that all windows share.
class UIAnimatorComponent : public Component {
public:
    void Awake();
    void Update();
    void Dispose() override;

    // Does nothing if there is no such state. `callback` isn't called then, nor if another Play replaces this
    // one. If the window is covered in the meantime, the clip jumps to its end, with all its events and the
    // callback.
    void Play(std::string_view state, std::function<void()> callback = nullptr, float speed = 1);
    bool IsPlaying(std::string_view state) const { return !playingState.empty() && playingState == state; }
    bool IsHasState(std::string_view state) const;
    void PauseAnimator();
    void RunAnimator();

    // Calls the action each time that the clip passes `trigger`, in seconds from its start. 0 is never
    // passed.
    void AddEvent(std::string state, float trigger, std::function<void()> action);

private:
    struct EventInfo {
        std::string State;
        float Trigger;
        std::function<void()> Action;
    };
    bool IsInterrupted() const;
    void RaiseEvents();

    Engine::Handle<Engine::Animator> animator;
    std::string playingState;
    std::function<void()> callback;
    bool isStop = true;
    float stopSpeed = 1;

    std::vector<EventInfo> eventList;
    float lastFrame = 0;  // events up to this time have been raised, in seconds
    int plays = 0;
};

}  // namespace Hotfix
