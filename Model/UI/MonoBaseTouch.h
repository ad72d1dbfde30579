#pragma once

#include "Engine/Scene/Behaviour.h"
#include "Engine/Ui/PointerHandler.h"

namespace Model {

// Forwards the pointer events of its object to callbacks. Events without a callback go to the parent objects,
// so that a list can still be dragged by its items.
class MonoBaseTouch : public Engine::Behaviour, public Engine::PointerHandler {
public:
    using Callback = std::function<void(const Engine::PointerEvent&)>;
    Callback OnHandleBeginDrag, OnHandleDrag, OnHandleEndDrag;
    Callback OnHandlePointerDown, OnHandlePointerUp, OnHandlePointerExit, OnHandlePointerClick;

    bool Handles(Engine::PointerKind kind) const override;
    void OnPointerDown(const Engine::PointerEvent& event) override { Forward(OnHandlePointerDown, event); }
    void OnPointerUp(const Engine::PointerEvent& event) override { Forward(OnHandlePointerUp, event); }
    void OnPointerExit(const Engine::PointerEvent& event) override { Forward(OnHandlePointerExit, event); }
    void OnPointerClick(const Engine::PointerEvent& event) override { Forward(OnHandlePointerClick, event); }
    void OnBeginDrag(const Engine::PointerEvent& event) override { Forward(OnHandleBeginDrag, event); }
    void OnDrag(const Engine::PointerEvent& event) override { Forward(OnHandleDrag, event); }
    void OnEndDrag(const Engine::PointerEvent& event) override { Forward(OnHandleEndDrag, event); }

private:
    // By value, because the callback may replace itself.
    static void Forward(Callback callback, const Engine::PointerEvent& event) { callback(event); }
};

}  // namespace Model
