/*
 * Moves a value from its start to its end over time and offers the handle functions that control
 * this. Step or a sequence calls Advance, which uses up the delay, reads the start value once,
 * moves the position, writes the value and finishes on arrival. Position and direction are the
 * whole playback state, so playing backward is the same path with the sign turned. The handle
 * functions do nothing without a state.
 */
#include "Engine/Animation/Tween.h"

#include "Engine/Animation/TweenState.h"
#include "Engine/Core/Log.h"

namespace Engine {
namespace {
// A tolerance for the rounding errors of added steps, in seconds.
constexpr double Instant = 1e-6;
}  // namespace

void RunCompletion(std::function<void()> completion) {
    try {
        if (completion) completion();
    } catch (...) {
        LogCaught("The completion callback of a tween failed");
    }
}

void Tween::State::Step(float scaledSeconds, float unscaledSeconds) {
    if (playing && !isPart) Advance(unscaled ? unscaledSeconds : scaledSeconds);
}

void Tween::State::ReleaseCallbacks() {
    get = nullptr;
    set = nullptr;
    customEase = nullptr;
    completion = nullptr;
}

bool Tween::State::Advance(double time) {
    // A destroyed target ends the tween here, before get or set could touch it, and without the
    // completion callback.
    if (ended || !target) {
        ended = true;
        return false;
    }
    // Time left over from the delay goes to the value: with a delay of 0.5, 0.45 waited and a step
    // of 0.1, the position moves by 0.05. Playing backward skips the delay.
    if (direction > 0 && waited < delay) {
        waited += time;
        if (waited < delay - Instant) return true;
        time = std::max(waited - delay, 0.0);
        waited = delay;
    }
    Start();
    position += direction * time;
    const double goal = direction > 0 ? Length() : 0;
    // Multiplying by the direction makes one test serve both ways. An endless tween has an
    // infinite goal and never arrives going forward.
    const bool arrives = (goal - position) * direction < Instant;
    if (arrives) position = goal;
    Write();
    if (!arrives) return true;
    Finish();
    return false;
}

void Tween::State::Start() {
    if (std::exchange(started, true)) return;
    start = get();
    for (std::size_t i = 0; i < change.size(); ++i) {
        change[i] = end[i] - start[i];
        if (!isRotation) continue;
        // Takes the shorter way: from 350 to 10 the difference is -340, which becomes 20.
        change[i] = std::remainder(change[i], 360.0f);
        if (change[i] == -180) change[i] = 180;
    }
}

void Tween::State::Write() {
    const double length = Length();
    if (position == length && (loops <= 1 || loopType == LoopType::Restart)) return set(end);
    double loop = seconds > 0 ? std::floor(position / seconds) : 0;
    // Matters when seconds is 0, where the division is skipped: three incremental loops must still
    // add 2 + 1 = 3 changes, not one.
    if (position == length) loop = loops - 1;
    const auto progress = static_cast<float>(seconds > 0 ? position / seconds - loop : 1);
    // The ends are exact whatever the ease returns, since it is called only strictly between 0 and
    // 1.
    const float done = progress <= 0   ? 0
                       : progress >= 1 ? 1
                       : customEase    ? customEase(progress)
                                       : Evaluate(ease, progress);
    const float whole = loopType == LoopType::Incremental ? static_cast<float>(loop) : 0;
    TweenNumbers now = start;
    for (std::size_t i = 0; i < now.size(); ++i) now[i] += change[i] * (whole + done);
    set(now);
}

void Tween::State::Finish() {
    playing = false;
    complete = direction > 0;
    if (!isKept) ended = true;
    // Comes last, so that the callback sees the final state and can play a kept tween again.
    RunCompletion(completion);
}

void Tween::State::Play(int newDirection) {
    direction = newDirection;
    // At the end it is heading for there is nothing to play, so no second completion callback
    // follows.
    if (ended || position == (direction > 0 ? Length() : 0)) return;
    if (!std::exchange(playing, true)) startedInStep = Animations::Current().LastStep();
    complete = false;
}

void Tween::State::Restart() {
    if (ended || !target) return;
    position = waited = 0;
    // The start value is not read again; before the first start there is nothing to put back.
    if (started) set(start);
    complete = false;
    direction = 1;
    playing = true;
    startedInStep = Animations::Current().LastStep();
}

void Tween::State::Complete() {
    if (ended || complete || !target) return;
    // A tween still in its delay has no start value or change yet, and Write needs both.
    Start();
    // An endless tween completes its current loop.
    position = loops < 0 ? (std::floor(position / std::max(seconds, 1e-9)) + 1) * seconds : Length();
    direction = 1;
    Write();
    playing = false;
    complete = true;
}

Tween& Tween::SetEase(Ease ease) {
    if (state) {
        state->ease = ease;
        state->customEase = nullptr;
    }
    return *this;
}

Tween& Tween::SetEase(std::function<float(float)> ease) {
    if (state) state->customEase = std::move(ease);
    return *this;
}

Tween& Tween::SetDelay(float seconds) {
    if (state) state->delay = std::max(seconds, 0.0f);
    return *this;
}

Tween& Tween::SetLoops(int count, LoopType type) {
    if (state) {
        // Zero loops become 1, and any negative count becomes -1.
        state->loops = count < 0 ? -1 : std::max(count, 1);
        state->loopType = type;
    }
    return *this;
}

Tween& Tween::SetUnscaled() {
    if (state) state->unscaled = true;
    return *this;
}

Tween& Tween::Keep() {
    if (state) state->isKept = true;
    return *this;
}

Tween& Tween::Pause() {
    if (state) state->playing = false;
    return *this;
}

Tween& Tween::OnComplete(std::function<void()> completion) {
    if (state) state->completion = std::move(completion);
    return *this;
}

void Tween::PlayForward() {
    if (state) state->Play(1);
}

void Tween::PlayBackward() {
    if (state) state->Play(-1);
}

void Tween::Restart() {
    if (state) state->Restart();
}

void Tween::Kill() {
    if (state) state->ended = true;
}

void Tween::KillCompleted() {
    if (!state || state->ended) return;
    const bool wasComplete = state->complete;
    state->Complete();
    state->ended = true;
    // A kept tween that had already completed has had its callback. If the target is gone,
    // Complete leaves complete unset and no callback runs.
    if (!wasComplete && state->complete) RunCompletion(state->completion);
}

bool Tween::IsRunning() const { return state && state->playing && !state->ended && state->owner; }
bool Tween::IsComplete() const { return state && state->complete; }

namespace {
template <class F>
void EachTween(const SceneObject& object, const F& act) {
    Animations::Current().EachOf(object, [&](Motion& motion) {
        // The motions of an object include sequences, which the cast filters out.
        auto* tween = dynamic_cast<Tween::State*>(&motion);
        if (tween && !tween->isPart) act(*tween);
    });
}
}  // namespace

void Tween::PlayAllForward(const SceneObject& object) {
    EachTween(object, [](State& tween) { tween.Play(1); });
}

void Tween::PlayAllBackward(const SceneObject& object) {
    EachTween(object, [](State& tween) { tween.Play(-1); });
}

void Tween::KillAll(const SceneObject& object) {
    EachTween(object, [](State& tween) { tween.ended = true; });
}

}  // namespace Engine
