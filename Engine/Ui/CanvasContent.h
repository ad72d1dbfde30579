#pragma once

#include <vector>

#include "Engine/Core/Maths.h"

namespace Engine {

class Camera;
class Graphic;

// A visible graphic. They are listed from back to front: parents before their children, siblings in their
// order. The painter draws them in this order; hit tests search from the end.
struct VisibleGraphic {
    Graphic* graphic;
    float alpha;
    Rect clip;  // in screen pixels from the bottom left corner
    const Camera* eye;
};
// Returns the graphics that are visible now. The next call, and any change to the hierarchy, invalidates the
// list.
const std::vector<VisibleGraphic>& VisibleGraphics();

}  // namespace Engine
