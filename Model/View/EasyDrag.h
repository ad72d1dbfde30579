#pragma once

#include "Engine/Scene/Fields.h"
#include "Model/View/EasyTouch.h"

namespace Model {

// What happens at the edges: the object is pulled back like a rubber band, or stopped.
enum class DragEffect { Elastic, Clamped };

}  // namespace Model

template <>
struct Engine::EnumNames<Model::DragEffect> {
    static constexpr std::string_view names[] = {"Elastic", "Clamped"};
};

namespace Model {

// Moves its object within a rectangle of the world when its EasyTouch is dragged: one metre per pixel.
class EasyDrag : public Engine::Behaviour {
public:
    using Vector2 = Engine::Vector2;
    using Vector3 = Engine::Vector3;

    bool horizontal = true, vertical = true;  // allowed directions
    bool inertia = true;                      // continues to move after the release …
    float decelerationRate = 0.135f;          // … at this fraction of its speed after a second
    float elasticity = 0.1f;                  // seconds to return into the rectangle
    DragEffect dragEffect = DragEffect::Elastic;
    bool reverseDrag = false;  // opposite to the finger
    // The world's axes for horizontal and vertical drags: 0 x, 1 y, 2 z.
    int axisX = 0, axisY = 2;
    Vector2 from{-10, -10}, to{10, 10};  // the rectangle, on these axes

    // Returns true if a drag may start at that point of the screen. Without it, all may.
    std::function<bool(Vector2)> dragVerify;

    // Ends the movement after a release. Call it before placing the object.
    void Stop() { velocity = {}; }

    void Describe(Engine::Fields& fields) override;
    void OnCreated() override;
    void OnLateFrame() override;

private:
    void DragTo(Vector2 point);
    Vector2 Place() const;
    void SetPlace(Vector2 place);
    // Returns the vector from `place` into the rectangle.
    Vector2 OffsetOf(Vector2 place) const;

    Engine::Handle<EasyTouch> touch;
    bool dragging = false;
    Vector2 beginPosition, prevPosition, velocity;
};

}  // namespace Model
