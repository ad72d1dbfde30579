/*
 * Builds tweens for concrete properties by pairing a getter and a setter with an end value. The
 * public functions go through Of, or directly through Make, which packs floats, vectors and
 * colours into the four numbers that Tween::State works with and registers the state. The setters
 * for a single axis or alpha read the current value first and replace only their part, so that
 * several tweens can share one property. Shakes animate a progress from 0 to 1 and turn it into an
 * offset themselves.
 */
#include "Engine/Animation/TweenState.h"
#include "Engine/Audio/AudioSource.h"
#include "Engine/Core/Random.h"
#include "Engine/Ui/Canvas.h"
#include "Engine/Ui/Graphic.h"
#include "Engine/Ui/Slider.h"

// Tweens for the properties of objects.
namespace Engine {
namespace {

// Unused numbers are zero in both start and end, so their change is zero and they stay out of the
// calculation.
TweenNumbers ToNumbers(float value) { return {value}; }
TweenNumbers ToNumbers(Vector3 value) { return {value.x, value.y, value.z}; }
TweenNumbers ToNumbers(const Color& value) { return {value.r, value.g, value.b, value.a}; }
void FromNumbers(const TweenNumbers& numbers, float& value) { value = numbers[0]; }
void FromNumbers(const TweenNumbers& numbers, Vector3& value) {
    value = {numbers[0], numbers[1], numbers[2]};
}
void FromNumbers(const TweenNumbers& numbers, Color& value) {
    value = {numbers[0], numbers[1], numbers[2], numbers[3]};
}

template <class T, class Get, class Set>
std::shared_ptr<Tween::State> Make(SceneObject& owner, Object& target, Get get, Set set, const T& end,
                                   float seconds) {
    auto state = std::make_shared<Tween::State>(owner);
    // Advance checks this handle before each use of get and set. It can differ from the owner, for
    // example when the target is a component.
    state->target = &target;
    state->get = [get = std::move(get)] { return ToNumbers(get()); };
    state->set = [set = std::move(set)](const TweenNumbers& numbers) {
        T value;
        FromNumbers(numbers, value);
        set(value);
    };
    state->end = ToNumbers(end);
    // A negative duration becomes 0, and such a tween arrives in its first step after the delay.
    state->seconds = std::max(seconds, 0.0f);
    Animations::Current().Add(state);
    return state;
}

// For a behaviour or an object itself. The tween ends with its target, so that the captured reference is
// always valid.
template <class T, class Target, class Get, class Set>
Tween Of(Target& target, Get get, Set set, const T& end, float seconds) {
    SceneObject* owner;
    // A scene object owns its own tween, while a component's tween belongs to the object that it
    // sits on.
    if constexpr (std::same_as<Target, SceneObject>) {
        owner = &target;
    } else {
        owner = &target.Owner();
    }
    return Tween(Make<T>(
        *owner, target, [&target, get] { return get(target); },
        [&target, set](const T& value) { set(target, value); }, end, seconds));
}

// Any axis other than 0 and 1 means z.
float& At(Vector3& vector, int axis) { return axis == 0 ? vector.x : axis == 1 ? vector.y : vector.z; }

template <auto Get, auto Set>
Tween AlongAxis(SceneObject& object, int axis, float end, float seconds) {
    return Of<float>(
        object,
        [axis](SceneObject& o) {
            Vector3 position = (o.transform.*Get)();
            return At(position, axis);
        },
        [axis](SceneObject& o, float value) {
            // Reads the position again for each write, so that changes to the other axes survive:
            // with axis 1 and the value 6, (3, 5, 7) becomes (3, 6, 7).
            Vector3 position = (o.transform.*Get)();
            At(position, axis) = value;
            (o.transform.*Set)(position);
        },
        end, seconds);
}

std::shared_ptr<Tween::State> Turning(SceneObject& object, Vector3 degrees, float seconds) {
    return Make(
        object, object, [&object] { return object.transform.LocalEulerAngles(); },
        [&object](Vector3 value) { object.transform.SetLocalEulerAngles(value); }, degrees, seconds);
}

// Returns the end of each swing relative to the centre, where the first one begins and the last one ends.
std::vector<Vector3> Swings(const Shake& shake) {
    // Ten swings per second for half a second give 5 swings. The minimum of 2 leaves at least one
    // point away from the centre.
    const int count = std::max(2, static_cast<int>(static_cast<float>(shake.vibrato) * shake.seconds));
    const auto chance = [](float degrees) {
        const int most = ToInt(degrees);
        return static_cast<float>(RandomInt(-most, most + 1));
    };
    std::vector<Vector3> ends(1);
    // The first angle sets x and y, the second one z, so depth swings independently of the plane.
    float flat = chance(180), deep = chance(180);
    for (int i = 0; i < count - 1; ++i) {
        // With 5 swings, the four outer points get 1, 0.8, 0.6 and 0.4 of the strength, and the
        // final point is the centre.
        const float strength = shake.strength * (1 - static_cast<float>(i) / static_cast<float>(count));
        ends.push_back(Vector3(std::cos(flat * DegreesToRadians), std::sin(flat * DegreesToRadians),
                               std::cos(deep * DegreesToRadians)) *
                       strength);
        // Half a turn leads to the opposite side, and chance bends it: from 20 degrees with a
        // randomness of 90, the next angle lies between 110 and 290. The sum may grow past 360,
        // since only its sine and cosine are used.
        flat += 180 + chance(shake.randomness);
        deep += 180 + chance(shake.randomness);
    }
    ends.emplace_back();
    return ends;
}

template <auto Get, auto Set>
Tween ShakeValue(SceneObject& object, const Shake& shake) {
    struct Course {
        // The centre of the shake, and the value last read back after a write, which reveals
        // changes by other code.
        Vector3 middle, written;
        std::vector<Vector3> swings;
    };
    // Shared by the getter and the setter below. The swings are drawn once, when the tween is
    // made, so a restart repeats the same ones.
    const auto course = std::make_shared<Course>(Course{{}, {}, Swings(shake)});
    return Of<float>(
        object,
        [course](SceneObject& o) {
            // Runs when the tween starts, after its delay, so the centre is where the object is by
            // then.
            course->middle = course->written = (o.transform.*Get)();
            return 0.0f;
        },
        [course](SceneObject& o, float done) {
            const auto& swings = course->swings;
            // Six points span five swings: a progress of 0.5 gives 2.5, halfway from point 2 to
            // point 3. Clamping keeps an ease that overshoots within the list.
            const float place = Clamp01(done) * static_cast<float>(swings.size() - 1);
            // At a progress of 1, place is the last index. Stopping one swing earlier keeps swing
            // + 1 valid, and the interpolation then ends exactly on the last point.
            const std::size_t swing = std::min(static_cast<std::size_t>(place), swings.size() - 2);
            const Vector3 away = Lerp(swings[swing], swings[swing + 1], place - static_cast<float>(swing));
            // Other code may have moved the object: a camera that follows a path shakes along it.
            const Vector3 now = (o.transform.*Get)();
            // A value that differs from the last one written was set elsewhere and becomes the new
            // centre as it is, without subtracting the old offset.
            if (now != course->written) course->middle = now;
            (o.transform.*Set)(course->middle + away);
            // Read back rather than computed, because the comparison above is exact and the
            // transform may return a slightly rounded value.
            course->written = (o.transform.*Get)();
        },
        1, shake.seconds);
}

}  // namespace

Tween ShakePosition(SceneObject& object, const Shake& shake) {
    return ShakeValue<&Transform::LocalPosition, &Transform::SetLocalPosition>(object, shake);
}
Tween ShakeScale(SceneObject& object, const Shake& shake) {
    return ShakeValue<&Transform::LocalScale, &Transform::SetLocalScale>(object, shake);
}

Tween TweenValue(SceneObject& owner, std::function<float()> get, std::function<void(float)> set, float end,
                 float seconds) {
    // The owner is also the target, so the tween watches nothing else. Other objects that the two
    // functions refer to must stay alive as long as it can run.
    return Tween(Make(owner, owner, std::move(get), std::move(set), end, seconds));
}
Tween TweenValue(SceneObject& owner, std::function<Vector3()> get, std::function<void(Vector3)> set,
                 Vector3 end, float seconds) {
    return Tween(Make(owner, owner, std::move(get), std::move(set), end, seconds));
}
Tween TweenValue(SceneObject& owner, std::function<Color()> get, std::function<void(Color)> set, Color end,
                 float seconds) {
    return Tween(Make(owner, owner, std::move(get), std::move(set), end, seconds));
}

Tween TweenPosition(SceneObject& object, Vector3 end, float seconds) {
    return Of<Vector3>(
        object, [](SceneObject& o) { return o.transform.Position(); },
        [](SceneObject& o, Vector3 value) { o.transform.SetPosition(value); }, end, seconds);
}
Tween TweenLocalPosition(SceneObject& object, Vector3 end, float seconds) {
    return Of<Vector3>(
        object, [](SceneObject& o) { return o.transform.LocalPosition(); },
        [](SceneObject& o, Vector3 value) { o.transform.SetLocalPosition(value); }, end, seconds);
}
Tween TweenPosition(SceneObject& object, int axis, float end, float seconds) {
    return AlongAxis<&Transform::Position, &Transform::SetPosition>(object, axis, end, seconds);
}
Tween TweenLocalPosition(SceneObject& object, int axis, float end, float seconds) {
    return AlongAxis<&Transform::LocalPosition, &Transform::SetLocalPosition>(object, axis, end, seconds);
}
Tween TweenAnchoredPosition(SceneObject& object, int axis, float end, float seconds) {
    // Only two axes exist here: 0 is x, and any other number means y.
    const auto place = axis == 0 ? &Vector2::x : &Vector2::y;
    return Of<float>(
        object, [place](SceneObject& o) { return o.transform.AnchoredPosition().*place; },
        [place](SceneObject& o, float value) {
            Vector2 position = o.transform.AnchoredPosition();
            position.*place = value;
            o.transform.SetAnchoredPosition(position);
        },
        end, seconds);
}
Tween TweenScale(SceneObject& object, Vector3 end, float seconds) {
    return Of<Vector3>(
        object, [](SceneObject& o) { return o.transform.LocalScale(); },
        [](SceneObject& o, Vector3 value) { o.transform.SetLocalScale(value); }, end, seconds);
}
Tween TweenRotation(SceneObject& object, Vector3 degrees, float seconds) {
    auto state = Turning(object, degrees, seconds);
    // Can be set after Make, because the flag is first read in Start.
    state->isRotation = true;
    return Tween(std::move(state));
}
Tween TweenTurns(SceneObject& object, Vector3 degrees, float seconds) {
    // Without isRotation the plain difference counts: from 90 to 720 it turns by 630 degrees, and
    // from 350 to 10 it goes back by 340.
    return Tween(Turning(object, degrees, seconds));
}
Tween TweenColor(Graphic& graphic, const Color& end, float seconds) {
    // The graphic is the target, so the tween ends with it even if its object lives on.
    return Of<Color>(
        graphic, [](Graphic& g) { return g.GetColor(); },
        [](Graphic& g, const Color& value) { g.SetColor(value); }, end, seconds);
}
Tween TweenAlpha(Graphic& graphic, float end, float seconds) {
    return Of<float>(
        graphic, [](Graphic& g) { return g.GetColor().a; },
        [](Graphic& g, float value) { g.SetColor(g.GetColor().WithAlpha(value)); }, end, seconds);
}
Tween TweenAlpha(OpacityGroup& group, float end, float seconds) {
    return Of<float>(
        group, [](OpacityGroup& g) { return g.alpha; }, [](OpacityGroup& g, float value) { g.alpha = value; },
        end, seconds);
}
Tween TweenSlider(Slider& slider, float end, float seconds) {
    return Of<float>(
        slider, [](Slider& s) { return s.Value(); }, [](Slider& s, float value) { s.SetValue(value); }, end,
        seconds);
}
Tween TweenVolume(AudioSource& source, float end, float seconds) {
    return Of<float>(
        source, [](AudioSource& s) { return s.Volume(); },
        [](AudioSource& s, float value) { s.SetVolume(value); }, end, seconds);
}

}  // namespace Engine
