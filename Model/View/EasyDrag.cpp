/*
 * Moves an object along two world axes while its EasyTouch is dragged, and lets it glide or spring
 * back afterwards. The touch callbacks switch `dragging` and call DragTo, which places the object
 * relative to the start of the drag. OnLateFrame measures the velocity during the drag and uses it
 * up after the release.
 */
#include "Model/View/EasyDrag.h"

#include "Engine/Core/Application.h"
#include "Engine/Scene/SceneObject.h"

namespace Model {
namespace {

constexpr float Little = 0.1f;  // metres, and metres a second

// The farther it is pulled over an edge, the less it follows: never more than the rectangle's size.
float RubberDelta(float over, float size) {
    // With a size of 20, pulling 100 over the edge gives 1 - 1/2, so the object follows by 10.
    const double give = 1 - 1 / (static_cast<double>(std::abs(over)) * 0.2f / size + 1);
    return std::copysign(size * static_cast<float>(give), over);
}

float& AxisOf(Engine::Vector3& place, int axis) {
    return axis == 0 ? place.x : axis == 1 ? place.y : place.z;
}

}  // namespace

void EasyDrag::Describe(Engine::Fields& fields) {
    fields("horizontal", horizontal)("vertical", vertical)("inertia", inertia);
    fields("decelerationRate", decelerationRate)("elasticity", elasticity)("dragEffect", dragEffect);
    fields("reverseDrag", reverseDrag)("axisX", axisX)("axisY", axisY)("from", from)("to", to);
}

void EasyDrag::OnCreated() {
    prevPosition = Place();
    touch = Owner().Get<EasyTouch>();
    if (!touch) return;
    touch->onDragBegin = [this](Vector2 point) {
        // A refused start leaves `dragging` false, so DragTo ignores the rest of the gesture.
        if (dragVerify && !dragVerify(point)) return;
        dragging = true;
        beginPosition = Place();
    };
    touch->onDrag = [this](Vector2 point) { DragTo(point); };
    touch->onDragEnd = [this] { dragging = false; };
}

EasyDrag::Vector2 EasyDrag::Place() const {
    Vector3 place = Owner().transform.Position();
    return {AxisOf(place, axisX), AxisOf(place, axisY)};
}

void EasyDrag::SetPlace(Vector2 value) {
    Vector3 place = Owner().transform.Position();
    AxisOf(place, axisX) = value.x;
    AxisOf(place, axisY) = value.y;
    Owner().transform.SetPosition(place);
}

EasyDrag::Vector2 EasyDrag::OffsetOf(Vector2 place) const {
    const auto back = [](float value, float low, float high) {
        return value < low ? low - value : value > high ? high - value : 0;
    };
    return {horizontal ? back(place.x, from.x, to.x) : 0, vertical ? back(place.y, from.y, to.y) : 0};
}

void EasyDrag::DragTo(Vector2 point) {
    if (!dragging || !IsEnabled()) return;
    const Vector2 way = point - touch->BeginPosition();
    Vector2 target = beginPosition + (reverseDrag ? -way : way);
    const Vector2 offset = OffsetOf(target);
    // Puts the target on the edge first; Elastic then lets it out again by a part of the way. With
    // edges at -10 and 10, a target of 30 has the offset -20 and ends at about 13.3.
    target += offset;
    for (int axis = 0; axis < 2 && dragEffect == DragEffect::Elastic; ++axis) {
        if (std::abs(offset[axis]) > 0.0001f)
            target[axis] -= RubberDelta(offset[axis], to[axis] - from[axis]);
    }
    const Vector2 now = Place();
    SetPlace({horizontal ? target.x : now.x, vertical ? target.y : now.y});
}

void EasyDrag::OnLateFrame() {
    // Unscaled time keeps the movement going at a time scale of 0. The check below also prevents a
    // division by zero.
    const float seconds = Engine::Application::Current().clock.UnscaledDelta();
    if (seconds <= 0) return;
    const Vector2 now = Place(), offset = OffsetOf(now);
    if (!dragging && !(offset == Vector2() && velocity == Vector2())) {
        Vector2 place = now;
        for (int axis = 0; axis < 2; ++axis) {
            float& speed = velocity[axis];
            if (dragEffect == DragEffect::Elastic && std::abs(offset[axis]) > Little) {
                place[axis] =
                    Engine::Approach(place[axis], place[axis] + offset[axis], speed, elasticity, seconds);
                if (std::abs(speed) < Little) speed = 0;
            } else if (inertia) {
                // The power makes the slowdown independent of the frame rate: two frames of half a
                // second brake as much as one of a second.
                speed *= std::pow(decelerationRate, seconds);
                if (std::abs(speed) < Little) speed = 0;
                place[axis] += speed * seconds;
            } else {
                speed = 0;
            }
        }
        if (dragEffect == DragEffect::Clamped) place += OffsetOf(place);
        SetPlace(place);
    }
    if (dragging && inertia) {
        // Blends in a fifth of the newest speed at 0.02 seconds a frame, so holding still before
        // the release lets the velocity fade.
        velocity = Lerp(velocity, (Place() - prevPosition) / seconds, seconds * 10);
    }
    prevPosition = Place();
}

}  // namespace Model
