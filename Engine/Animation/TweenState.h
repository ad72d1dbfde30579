#pragma once

#include "Engine/Animation/Animations.h"
#include "Engine/Animation/Tween.h"

// What tweens and sequences share. Only the sources beside this header use it.
namespace Engine {

using TweenNumbers = std::array<float, 4>;

// A failure is logged. What it is given may change while it runs.
void RunCompletion(std::function<void()> completion);

struct Tween::State final : Motion {
    using Motion::Motion;

    std::function<TweenNumbers()> get;
    std::function<void(const TweenNumbers&)> set;
    Handle<Object> target;  // what these two need
    TweenNumbers end{};
    double seconds = 0;
    bool isRotation = false;

    double delay = 0;
    int loops = 1;
    LoopType loopType = LoopType::Incremental;
    Ease ease = Ease::Linear;
    std::function<float(float)> ownEase;
    bool unscaled = false, keeps = false;
    std::function<void()> completion;

    // From 0 to the end of all loops, delay excepted.
    double place = 0;
    double waited = 0;
    int direction = 1;
    bool playing = true, complete = false;
    bool isPart = false;  // of a sequence, which moves it

    double Length() const { return loops < 0 && seconds > 0 ? INFINITY : seconds * std::max(loops, 1); }
    void Step(float scaledSeconds, float unscaledSeconds) override;
    void Forget() override;
    // Returns false when it doesn't run on.
    bool Advance(double time);
    void Play(int newDirection);
    void Restart();
    void Complete();  // writes the end value

private:
    void Start();
    void Write();
    void Finish();

    bool started = false;
    TweenNumbers start{}, way{};
};

}  // namespace Engine
