#pragma once

#include "Engine/Scene/SceneObject.h"

namespace Hotfix {

// The bars at the edges of the lobby. They slide in when the lobby opens, and out while its page changes or
// another window covers it.
class SlidingBars {
public:
    void Clear() { bars.clear(); }
    // `axis` is 0 for x, 1 for y. Does nothing if `bar` is null.
    void Add(Engine::SceneObject* bar, int axis, float away);
    void Slide(bool show) const;

private:
    std::vector<Engine::Handle<Engine::SceneObject>> bars;
};

}  // namespace Hotfix
