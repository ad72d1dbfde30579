/*
 * Routes the drag events of a UI object to three callbacks kept in its touch component, and tests
 * whether a pointer is over a drop target.
 */
#include "Hotfix/Widgets/UIDragComponent.h"

#include "Engine/Render/Camera.h"
#include "Model/UI/MonoBaseTouch.h"

namespace Hotfix {

void UIDragComponent::Awake() { UnregiserEvent(); }

void UIDragComponent::RegiserEvent(Callback beginDrag, Callback drag, Callback endDrag) {
    auto& touch = mUI().RootObject->GetOrAdd<Model::MonoBaseTouch>();
    touch.OnHandleBeginDrag = std::move(beginDrag);
    touch.OnHandleDrag = std::move(drag);
    touch.OnHandleEndDrag = std::move(endDrag);
}

void UIDragComponent::Dispose() {
    if (IsDisposed()) return;
    // The callbacks are stored in the object's touch component, not here, so they would stay set
    // after this component is disposed.
    if (mUI().RootObject) UnregiserEvent();
    AUIBaseComponent::Dispose();
}

bool DragHelper::IsInTarRect(const Engine::PointerEvent& event, const SceneObject& rect) {
    // `point` is empty if the screen position has no counterpart on the plane of `rect`; that
    // counts as outside.
    const auto point = Engine::ScreenToPlane(event.position, rect.transform, event.pressCamera.Get());
    return point && Engine::RectangleContains(rect.transform, Engine::Vector2(*point), nullptr);
}

}  // namespace Hotfix
