#pragma once

#include "Engine/Scene/SceneObject.h"

namespace Hotfix {

// What stands at the edges of the lobby. It comes in when the lobby opens, and leaves the screen while the
// lobby turns a page or is covered.
class SlidingBars {
public:
    void Clear() { bars.clear(); }
    // Axis 0 is x, 1 y. None is left out.
    void Add(Engine::SceneObject* bar, int axis, float away);
    void Slide(bool show) const;

private:
    std::vector<Engine::Handle<Engine::SceneObject>> bars;
};

}  // namespace Hotfix
