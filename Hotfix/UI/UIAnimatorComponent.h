#pragma once

#include "Engine/Animation/Animator.h"
#include "Hotfix/UI/UI.h"

namespace Hotfix {

// Plays the clips of a window's animator and tells when one has finished. A window without an animator gets
// one with the clips that all windows share.
class UIAnimatorComponent : public Component {
public:
    void Awake();
    void Update();
    void Dispose() override;

    // An unknown state is ignored: the callback is never called then, nor when another Play replaces it. A
    // clip whose window is covered meanwhile is at its end at once, with all that it would have told.
    void Play(std::string_view state, std::function<void()> callback = nullptr, float speed = 1);
    bool IsPlaying(std::string_view state) const { return !playingState.empty() && playingState == state; }
    bool IsHasState(std::string_view state) const;
    void PauseAnimator();
    void RunAnimator();

    // An action at a moment of a clip, in seconds from its start. It runs each time the clip passes it, and
    // never at 0.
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
    float lastFrame = 0;  // up to which the events have been told, in seconds
    int plays = 0;
};

}  // namespace Hotfix
