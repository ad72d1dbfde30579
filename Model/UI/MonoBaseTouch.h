#pragma once

#include "Engine/Scene/Behaviour.h"
#include "Engine/Ui/PointerHandler.h"

namespace Model {

// Forwards the touches of its object to whoever sets the callbacks. What has none goes on to the objects
// above, so that a list below such relays can still be dragged.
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
    // A copy, as the callback may replace itself.
    static void Forward(Callback callback, const Engine::PointerEvent& event) { callback(event); }
};

}  // namespace Model
