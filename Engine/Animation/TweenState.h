#pragma once

#include "Engine/Animation/Animations.h"
#include "Engine/Animation/Tween.h"

// Shared by tweens and sequences. Used only in this folder.
namespace Engine {

using TweenNumbers = std::array<float, 4>;

// Logs exceptions. The callback is a copy: it may replace itself while it runs.
void RunCompletion(std::function<void()> completion);

struct Tween::State final : Motion {
    using Motion::Motion;

    std::function<TweenNumbers()> get;
    std::function<void(const TweenNumbers&)> set;
    Handle<Object> target;  // the object that both use
    TweenNumbers end{};
    double seconds = 0;
    bool isRotation = false;

    double delay = 0;
    int loops = 1;
    LoopType loopType = LoopType::Incremental;
    Ease ease = Ease::Linear;
    std::function<float(float)> customEase;
    bool unscaled = false, isKept = false;
    std::function<void()> completion;

    // The position in seconds, from 0 to Length(); doesn't include the delay.
    double position = 0;
    double waited = 0;
    int direction = 1;
    bool playing = true, complete = false;
    bool isPart = false;  // of a sequence, which advances it

    double Length() const { return loops < 0 && seconds > 0 ? INFINITY : seconds * std::max(loops, 1); }
    void Step(float scaledSeconds, float unscaledSeconds) override;
    void ReleaseCallbacks() override;
    // Returns false if it has ended or reached its end.
    bool Advance(double time);
    void Play(int newDirection);
    void Restart();
    void Complete();  // writes the end value

private:
    void Start();
    void Write();
    void Finish();

    bool started = false;
    TweenNumbers start{}, change{};
};

}  // namespace Engine
