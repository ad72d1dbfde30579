#pragma once

#include "Engine/Scene/Fields.h"
#include "Model/View/EasyTouch.h"

namespace Model {

// What happens at the edges: a rubber band, or a wall.
enum class DragEffect { Elastic, Clamped };

}  // namespace Model

template <>
struct Engine::EnumNames<Model::DragEffect> {
    static constexpr std::string_view names[] = {"Elastic", "Clamped"};
};

namespace Model {

// Moves its object over a rectangle of the world as the EasyTouch beside it drags: a metre for each pixel.
class EasyDrag : public Engine::Behaviour {
public:
    using Vector2 = Engine::Vector2;
    using Vector3 = Engine::Vector3;

    bool horizontal = true, vertical = true;  // the ways that are open
    bool inertia = true;                      // it goes on when it is let go …
    float decelerationRate = 0.135f;          // … with this share of its speed a second later
    float elasticity = 0.1f;                  // seconds of the way back into the rectangle
    DragEffect dragEffect = DragEffect::Elastic;
    bool reverseDrag = false;  // against the finger
    // The world's axes for ways across and up the screen: 0 x, 1 y, 2 z.
    int axisX = 0, axisY = 2;
    Vector2 from{-10, -10}, to{10, 10};  // the rectangle, by these axes

    // Whether a drag may begin at that point of the screen. Without it, any may.
    std::function<bool(Vector2)> dragVerify;

    void Describe(Engine::Fields& fields) override;
    void OnCreated() override;
    void OnLateFrame() override;

private:
    void DragTo(Vector2 point);
    Vector2 Place() const;
    void SetPlace(Vector2 place);
    // What would bring the place back into the rectangle.
    Vector2 OffsetOf(Vector2 place) const;

    Engine::Handle<EasyTouch> touch;
    bool dragging = false;
    Vector2 beginPosition, prevPosition, velocity;
};

}  // namespace Model
