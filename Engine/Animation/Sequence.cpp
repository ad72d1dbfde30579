/*
 * Plays timed parts, tweens and callbacks, against one clock and keeps their order even when a
 * step spans several of them. The constructor registers the state for stepping and Insert fills
 * its list. Step cuts the elapsed time where parts begin and end, and MoveTo advances them piece
 * by piece. Setting ended stops both loops, also from inside a callback.
 */
#include "Engine/Animation/TweenState.h"

namespace Engine {

struct Sequence::State final : Motion {
    using Motion::Motion;

    struct Part {
        double at;
        std::shared_ptr<Tween::State> tween;  // null: a callback
        std::function<void()> callback;
        bool done = false;
    };
    std::vector<Part> parts;
    std::function<void()> completion;
    double time = 0;
    bool complete = false;

    void Step(float seconds, float) override {
        // Advance from one beginning or end of a part to the next, so that everything happens in order.
        const double end = time + seconds;
        // With a callback at 0.2 and a long tween at 0.5, a step from 0 to 1 moves to 0.2, 0.5 and
        // 1.
        while (!ended) {
            double next = end;
            for (const Part& part : parts) {
                if (part.done) continue;
                for (const double moment : {Begin(part), End(part)}) {
                    if (moment > time && moment < next) next = moment;
                }
            }
            MoveTo(next);
            if (next == end) break;
        }
        // An empty list counts as done too, so a sequence without parts completes in its first
        // step and accepts none afterwards.
        if (ended || !std::ranges::all_of(parts, &Part::done)) return;
        ended = complete = true;
        RunCompletion(completion);
    }

    void ReleaseCallbacks() override {
        for (const Part& part : parts) {
            if (part.tween) part.tween->ended = true;
        }
        parts = std::vector<Part>();  // frees the memory: handles may be kept for hours
        completion = nullptr;
    }

private:
    static double Begin(const Part& part) { return part.at + (part.tween ? part.tween->delay : 0); }
    static double End(const Part& part) { return Begin(part) + (part.tween ? part.tween->Length() : 0); }

    void MoveTo(double now) {
        const double before = std::exchange(time, now);
        // Iterate by index: callbacks may insert more parts.
        for (std::size_t i = 0; i < parts.size() && !ended; ++i) {
            if (parts[i].done || parts[i].at > now) continue;
            if (const auto tween = parts[i].tween) {
                // A part that begins within this move gets only the rest of it: from 0.4 to 0.6, a
                // part at 0.5 advances by 0.1. The tween itself uses up its delay.
                const bool runsOn = tween->Advance(now - std::max(before, parts[i].at));
                if (i < parts.size()) parts[i].done = !runsOn;
            } else {
                parts[i].done = true;
                // Passed by value, so the running function survives when it inserts a part and the
                // vector moves its elements.
                RunCompletion(parts[i].callback);
            }
        }
    }
};

Sequence::Sequence(SceneObject& owner) : state(std::make_shared<State>(owner)) {
    Animations::Current().Add(state);
}

Sequence& Sequence::Insert(float at, const Tween& tween) {
    if (!state || state->ended || !tween.state || tween.state->ended) return *this;
    // From here on Tween::State::Step skips the tween, which would otherwise advance twice.
    tween.state->isPart = true;
    state->parts.push_back({std::max(at, 0.0f), tween.state, nullptr});
    return *this;
}

Sequence& Sequence::Insert(float at, std::function<void()> callback) {
    if (state && !state->ended) state->parts.push_back({std::max(at, 0.0f), nullptr, std::move(callback)});
    return *this;
}

Sequence& Sequence::OnComplete(std::function<void()> completion) {
    if (state) state->completion = std::move(completion);
    return *this;
}

void Sequence::Kill() {
    if (!state) return;
    state->ended = true;
    for (const State::Part& part : state->parts) {
        if (part.tween) part.tween->ended = true;
    }
}

void Sequence::KillCompleted() {
    if (!IsRunning()) return;
    // Holds the state, since a callback may reassign or destroy this handle.
    const auto keep = state;
    keep->ended = keep->complete = true;
    for (const State::Part& part : std::vector(keep->parts)) {
        if (!part.tween) continue;
        // Must come before ended is set, because Complete does nothing for an ended tween.
        part.tween->Complete();
        part.tween->ended = true;
    }
    RunCompletion(keep->completion);
}

bool Sequence::IsRunning() const { return state && !state->ended && state->owner; }
bool Sequence::IsComplete() const { return state && state->complete; }

}  // namespace Engine
