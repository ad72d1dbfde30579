#pragma once

#include <functional>
#include <memory>

#include "Engine/Animation/Ease.h"

namespace Engine {

class AudioSource;
class Graphic;
class OpacityGroup;
class Slider;

enum class LoopType {
    Restart,
    Incremental  // each loop continues from the end of the last one
};

// Animates a value. This is a handle that can be copied and kept. When the tween has ended, its functions do
// nothing.
//
//   TweenScale(window, {1, 1, 1}, 0.3f).SetEase(Ease::OutBack).OnComplete([=] { … });
//
// It starts with the next tween step of a frame. The start value is read after the delay. At the end, the
// exact end value is written, then the completion callback is called. A tween belongs to an object: it
// continues while that is inactive, and ends without a callback when that is destroyed. If several tweens
// change the same value, the newest one wins.
class Tween {
public:
    Tween() = default;

    Tween& SetEase(Ease ease);
    Tween& SetEase(std::function<float(float)> ease);
    Tween& SetDelay(float seconds);
    Tween& SetLoops(int count, LoopType type = LoopType::Incremental);  // -1: forever
    Tween& SetUnscaled();                                               // ignores the clock's time scale
    Tween& Keep();  // allows it to be played again after its completion
    Tween& Pause();
    // Replaces the previous callback; null removes it.
    Tween& OnComplete(std::function<void()> completion);

    // Continue from the current position. The completion callback is called at both ends.
    void PlayForward();
    void PlayBackward();
    // Starts again from the start value, including the delay.
    void Restart();
    void Kill();           // leaves the value as it is, without a callback
    void KillCompleted();  // writes the end value and calls the callback immediately
    bool IsRunning() const;
    // Returns true if it has reached its end, also without Keep.
    bool IsComplete() const;

    // For all tweens of an object, except those in sequences.
    static void PlayAllForward(const SceneObject& object);
    static void PlayAllBackward(const SceneObject& object);
    static void KillAll(const SceneObject& object);

    struct State;
    explicit Tween(std::shared_ptr<State> state) : state(std::move(state)) {}

private:
    friend class Sequence;
    std::shared_ptr<State> state;
};

// Plays tweens and callbacks at given times, in seconds. Starts immediately. Even within one step, everything
// happens in order. Like a tween, it is a handle and belongs to an object.
class Sequence {
public:
    Sequence() = default;
    explicit Sequence(SceneObject& owner);

    // From now on, the sequence controls the tween.
    Sequence& Insert(float at, const Tween& tween);
    Sequence& Insert(float at, std::function<void()> callback);
    Sequence& OnComplete(std::function<void()> completion);

    void Kill();
    // Moves every tween to its end, in the order of insertion. Calls the completion callback of the sequence,
    // but neither those of the tweens nor pending callbacks.
    void KillCompleted();
    bool IsRunning() const;
    bool IsComplete() const;

private:
    struct State;
    std::shared_ptr<State> state;
};

// Animates any value that has a getter and a setter.
Tween TweenValue(SceneObject& owner, std::function<float()> get, std::function<void(float)> set, float end,
                 float seconds);
Tween TweenValue(SceneObject& owner, std::function<Vector3()> get, std::function<void(Vector3)> set,
                 Vector3 end, float seconds);
Tween TweenValue(SceneObject& owner, std::function<Color()> get, std::function<void(Color)> set, Color end,
                 float seconds);

Tween TweenPosition(SceneObject& object, Vector3 end, float seconds);  // in the world
Tween TweenLocalPosition(SceneObject& object, Vector3 end, float seconds);
// Animates one axis: 0 is x, 1 y, 2 z. Other code can change the others at the same time.
Tween TweenPosition(SceneObject& object, int axis, float end, float seconds);
Tween TweenLocalPosition(SceneObject& object, int axis, float end, float seconds);
// Relative to the anchor: it keeps its distance from the edge when the screen changes its size.
Tween TweenAnchoredPosition(SceneObject& object, int axis, float end, float seconds);
Tween TweenScale(SceneObject& object, Vector3 end, float seconds);
// Rotates each local Euler angle the shorter way round; by 180 degrees, it increases.
Tween TweenRotation(SceneObject& object, Vector3 degrees, float seconds);
// Rotates from the current local angles (0 to 360) exactly to these. Beyond 360 they are full turns.
Tween TweenTurns(SceneObject& object, Vector3 degrees, float seconds);
// Oscillates around the local position or scale, which other code can change at the same time. The swings
// become smaller and end at the centre.
struct Shake {
    float seconds;
    float strength;         // amplitude of the first swing on each axis
    int vibrato = 10;       // swings per second
    float randomness = 90;  // maximum deviation of a swing from the opposite direction, in degrees
};
Tween ShakePosition(SceneObject& object, const Shake& shake);
Tween ShakeScale(SceneObject& object, const Shake& shake);
Tween TweenColor(Graphic& graphic, const Color& end, float seconds);
Tween TweenAlpha(Graphic& graphic, float end, float seconds);
Tween TweenAlpha(OpacityGroup& group, float end, float seconds);
Tween TweenSlider(Slider& slider, float end, float seconds);
Tween TweenVolume(AudioSource& source, float end, float seconds);

}  // namespace Engine
