#pragma once

#include "Hotfix/UI/AUIBaseComponent.h"

namespace Hotfix {

// Hands the drags of its object to callbacks.
class UIDragComponent : public AUIBaseComponent {
public:
    using Callback = std::function<void(const Engine::PointerEvent&)>;
    void Awake();
    void RegiserEvent(Callback beginDrag, Callback drag, Callback endDrag);
    void UnregiserEvent() { RegiserEvent(nullptr, nullptr, nullptr); }
    void Dispose() override;
};

struct DragHelper {
    // Whether the finger is over this rectangle, where the dragged thing can be dropped.
    static bool IsInTarRect(const Engine::PointerEvent& event, const SceneObject& rect);
};

}  // namespace Hotfix
