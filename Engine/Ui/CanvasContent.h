#pragma once

#include <vector>

#include "Engine/Core/Maths.h"

namespace Engine {

class Camera;
class Graphic;

// What the canvases show, back to front: a parent before its children, siblings in their order. The painter
// draws it, and the pointer searches it from the end.
struct Shown {
    Graphic* graphic;
    float alpha;
    Rect clip;  // in screen pixels from the bottom left corner
    const Camera* eye;
};
// As things stand now. Valid until the next call, or until something is created, destroyed or moved in the
// hierarchy.
const std::vector<Shown>& ShownGraphics();

}  // namespace Engine
