#pragma once

#include <functional>

#include "Engine/Core/Maths.h"
#include "Engine/Scene/Behaviour.h"

namespace Model {

// One finger or the mouse button drags; two fingers or the wheel zoom. After zooming, a drag can only start
// when all fingers were lifted. Positions are in pixels.
class EasyTouch : public Engine::Behaviour {
public:
    using Vector2 = Engine::Vector2;

    std::function<void(Vector2)> onDragBegin, onDrag;  // onDrag is called in every frame of a drag
    std::function<void()> onDragEnd;
    std::function<void(float)> onZoom;  // change of the fingers' distance in pixels, or 0.1 per notch

    Vector2 BeginPosition() const { return beginPosition; }

    void OnFrame() override;

private:
    int ReadTouches();

    Vector2 position, beginPosition;
    Vector2 lastPositions[2];
    float scrollDelta = 0;
    int lastTouchCount = 0;
    bool dragging = false;
};

}  // namespace Model
