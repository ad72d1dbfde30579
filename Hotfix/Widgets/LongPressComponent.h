#pragma once

#include "Hotfix/Core/Callback.h"
#include "Hotfix/UI/AUIBaseComponent.h"

namespace Hotfix {

// A button that acts once when it is tapped, and again and again while it is held.
class LongPressComponent : public AUIBaseComponent {
public:
    using Action = Callback<void(UI& button)>;

    void Awake();
    void Dispose() override;

    // The end is told once for each press that has acted.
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
    bool isCanEnd = false;   // it has acted by repetition
    bool isWaiting = false;  // for the first one
    int count = 0;           // of presses: a newer one ends the repetition of the older
};

}  // namespace Hotfix
