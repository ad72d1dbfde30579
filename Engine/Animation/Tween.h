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
    Incremental  // each loop goes on from the last end
};

// Moves a value over time. This is a handle that may be copied, kept and used at any time; once the tween has
// ended its calls do nothing.
//
//   TweenScale(window, {1, 1, 1}, 0.3f).SetEase(Ease::OutBack).OnComplete([=] { … });
//
// The first step comes with the next tween step of a frame, and only then, after the delay, the start value
// is read. At the end the end value is written exactly, then the completion runs. A tween belongs to an
// object and ends silently with it; an inactive object's tweens run on. Of several tweens of one value the
// one made last writes last.
class Tween {
public:
    Tween() = default;

    Tween& SetEase(Ease ease);
    Tween& SetEase(std::function<float(float)> ease);
    Tween& SetDelay(float seconds);
    Tween& SetLoops(int count, LoopType type = LoopType::Incremental);  // -1: for ever
    Tween& SetUnscaled();                                               // by the clock's time scale
    Tween& Keep();  // after its completion, to be played again; else it has ended then
    Tween& Pause();
    // Replaces the one before; none clears it.
    Tween& OnComplete(std::function<void()> completion);

    // From the present place; both ends run the completion.
    void PlayForward();
    void PlayBackward();
    // From the start value, delay included.
    void Restart();
    void Kill();           // where it is, without the completion
    void KillCompleted();  // writes the end value and runs the completion, inside the call
    bool IsRunning() const;
    // At its end, also when it wasn't kept there.
    bool IsComplete() const;

    // All tweens of an object, sequences excepted.
    static void PlayAllForward(const SceneObject& object);
    static void PlayAllBackward(const SceneObject& object);
    static void KillAll(const SceneObject& object);

    struct State;
    explicit Tween(std::shared_ptr<State> state) : state(std::move(state)) {}

private:
    friend class Sequence;
    std::shared_ptr<State> state;
};

// Tweens and callbacks at given seconds, on their way as soon as it is made. When one step passes several
// they come in time order, and the completion last. It belongs to an object, and may be held, like a tween.
class Sequence {
public:
    Sequence() = default;
    explicit Sequence(SceneObject& owner);

    // The sequence plays the tween from now on.
    Sequence& Insert(float at, const Tween& tween);
    Sequence& Insert(float at, std::function<void()> callback);
    Sequence& OnComplete(std::function<void()> completion);

    void Kill();
    // Every tween goes to its end, in the order of insertion. Callbacks that were still to come and the
    // tweens' own completions don't run, that of the sequence does.
    void KillCompleted();
    bool IsRunning() const;
    bool IsComplete() const;

private:
    struct State;
    std::shared_ptr<State> state;
};

// Any value that a getter reads and a setter writes.
Tween TweenValue(SceneObject& owner, std::function<float()> get, std::function<void(float)> set, float end,
                 float seconds);
Tween TweenValue(SceneObject& owner, std::function<Vector3()> get, std::function<void(Vector3)> set,
                 Vector3 end, float seconds);
Tween TweenValue(SceneObject& owner, std::function<Color()> get, std::function<void(Color)> set, Color end,
                 float seconds);

Tween TweenPosition(SceneObject& object, Vector3 end, float seconds);  // in the world
Tween TweenLocalPosition(SceneObject& object, Vector3 end, float seconds);
// One axis: 0 is x, 1 y, 2 z. The others may be moved by somebody else meanwhile.
Tween TweenPosition(SceneObject& object, int axis, float end, float seconds);
Tween TweenLocalPosition(SceneObject& object, int axis, float end, float seconds);
// From its anchor: it stays at its edge when the screen changes its size.
Tween TweenAnchoredPosition(SceneObject& object, int axis, float end, float seconds);
Tween TweenScale(SceneObject& object, Vector3 end, float seconds);
// To local Euler angles, the shortest way for each; half a turn goes with rising angles.
Tween TweenRotation(SceneObject& object, Vector3 degrees, float seconds);
// Straight from the present local angles, each from 0 to 360, to these: beyond 360 they are whole turns.
Tween TweenTurns(SceneObject& object, Vector3 degrees, float seconds);
// Swings around the local position or scale, which other code may change in the meantime. The swings grow
// smaller, and end there.
struct Shake {
    float seconds;
    float strength;         // the first swing on every axis
    int vibrato = 10;       // swings a second
    float randomness = 90;  // by so many degrees a swing misses the way straight back
};
Tween ShakePosition(SceneObject& object, const Shake& shake);
Tween ShakeScale(SceneObject& object, const Shake& shake);
Tween TweenColor(Graphic& graphic, const Color& end, float seconds);
Tween TweenAlpha(Graphic& graphic, float end, float seconds);
Tween TweenAlpha(OpacityGroup& group, float end, float seconds);
Tween TweenSlider(Slider& slider, float end, float seconds);
Tween TweenVolume(AudioSource& source, float end, float seconds);

}  // namespace Engine
