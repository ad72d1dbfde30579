#pragma once

#include "Hotfix/UI/AUIBaseComponent.h"

namespace Hotfix {

// Forwards the drag events of its object to callbacks.
class UIDragComponent : public AUIBaseComponent {
public:
    using Callback = std::function<void(const Engine::PointerEvent&)>;
    void Awake();
    void RegiserEvent(Callback beginDrag, Callback drag, Callback endDrag);
    void UnregiserEvent() { RegiserEvent(nullptr, nullptr, nullptr); }
    void Dispose() override;
};

struct DragHelper {
    // Returns true if the finger is over `rect`, the drop target.
    static bool IsInTarRect(const Engine::PointerEvent& event, const SceneObject& rect);
};

}  // namespace Hotfix
