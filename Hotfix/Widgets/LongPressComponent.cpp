#include "Hotfix/Widgets/LongPressComponent.h"

#include "Hotfix/Net/TimeHelper.h"
#include "Model/Core/TimerComponent.h"
#include "Model/UI/MonoBaseTouch.h"

namespace Hotfix {

void LongPressComponent::Awake() {
    // Touch events may outlive the widget by a frame.
    const auto on = [self = Ref(this)](void (LongPressComponent::*handler)()) {
        return [self, handler](const Engine::PointerEvent&) {
            if (self) ((*self).*handler)();
        };
    };
    auto& touch = mUI().RootObject->GetOrAdd<Model::MonoBaseTouch>();
    touch.OnHandlePointerDown = on(&LongPressComponent::OnPointerDown);
    touch.OnHandlePointerUp = touch.OnHandlePointerExit = on(&LongPressComponent::ForceEndPress);
    touch.OnHandlePointerClick = on(&LongPressComponent::OnPointerClick);
}

void LongPressComponent::Dispose() {
    if (IsDisposed()) return;
    // End a press that is still held: its coroutine may resume when this component has been reused.
    isPress = false;
    ++count;
    callback = endCallback = nullptr;
    AUIBaseComponent::Dispose();
}

void LongPressComponent::RegisterEvent(Action step, Action end, float intervalSeconds) {
    callback = std::move(step);
    endCallback = std::move(end);
    SetHoldTime(intervalSeconds);
}

void LongPressComponent::OnPointerDown() {
    isPress = isWaiting = true;
    Press(++count).Forget();
}

Engine::Task<> LongPressComponent::Press(int press) {
    co_await TimeHelper::Timer().WaitAsync(WAITING_TIME);
    while (isPress && count == press) {
        // A hidden button doesn't receive the end of the touch: end the press here.
        const auto& button = mUI().RootObject;
        if (!button || !button->IsActiveInHierarchy()) co_return ForceEndPress();
        isWaiting = false;
        isCanEnd = true;
        const Ref<LongPressComponent> self = this;
        callback(mUI());
        if (!self) co_return;
        co_await TimeHelper::Timer().WaitAsync(holdTime);
    }
}

void LongPressComponent::ForceEndPress() {
    if (!std::exchange(isPress, false) || !std::exchange(isCanEnd, false)) return;
    endCallback(mUI());
}

void LongPressComponent::OnPointerClick() {
    if (!isWaiting) return;
    const Ref<LongPressComponent> self = this;
    callback(mUI());
    if (!self) return;
    endCallback(mUI());
}

}  // namespace Hotfix
