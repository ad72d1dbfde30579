#pragma once

#include "Hotfix/Core/Callback.h"
#include "Hotfix/UI/AUIBaseComponent.h"

namespace Hotfix {

// A button that acts once when it is tapped, and repeatedly while it is held.
class LongPressComponent : public AUIBaseComponent {
public:
    using Action = Callback<void(UI& button)>;

    void Awake();
    void Dispose() override;

    // `end` is called once after each press that has called `step`.
    void RegisterEvent(Action step, Action end = nullptr, float intervalSeconds = 0.2f);
    void SetHoldTime(float intervalSeconds) { holdTime = static_cast<int>(intervalSeconds * 1000); }
    void ForceEndPress();

private:
    static constexpr int WAITING_TIME = 1000;  // before the first repetition

    void OnPointerDown();
    void OnPointerClick();
    Engine::Task<> Press(int press);

    Action callback, endCallback;
    int holdTime = 200;
    bool isPress = false;
    bool isCanEnd = false;   // repetition has begun
    bool isWaiting = false;  // for the first repetition
    int count = 0;           // number of presses: a new press ends the repetition of the previous one
};

}  // namespace Hotfix
