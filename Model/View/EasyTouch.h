#pragma once

#include <functional>

#include "Engine/Core/Maths.h"
#include "Engine/Scene/Behaviour.h"

namespace Model {

// One finger, or the held mouse button, drags; two fingers, or the wheel, zoom. After a zoom a drag needs all
// fingers up first. Points are pixels of the screen.
class EasyTouch : public Engine::Behaviour {
public:
    using Vector2 = Engine::Vector2;

    std::function<void(Vector2)> onDragBegin, onDrag;  // the latter in each frame of a drag, also the first
    std::function<void()> onDragEnd;
    std::function<void(float)> onZoom;  // pixels that the fingers went apart, or a tenth for each notch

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
