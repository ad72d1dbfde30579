#pragma once

#include "Engine/Ui/TextInput.h"
#include "Hotfix/Core/Callback.h"
#include "Hotfix/UI/AUIBaseComponent.h"

namespace Hotfix {

// An input field for a number, with buttons for one more, one less, the minimum and the maximum. The template
// is "UINumGroup".
class UINumGroupComponent : public AUIBaseComponent {
public:
    void Awake();
    // The callback is called on each change, and immediately with the first number.
    void Init(int newStep, Callback<void(std::int64_t)> newCallback, std::int64_t newMaxNum,
              std::int64_t newMinNum, std::int64_t defaultNum);
    // `action` is called if the player wants more than the maximum. It may raise that with Init.
    void ResiterEvent(Callback<void(std::int64_t)> action) { addCallback = std::move(action); }
    std::int64_t Num() const { return num; }

private:
    void SetNum(std::int64_t value);
    void Write(std::int64_t value);
    void Typed(const std::string& text);

    Part<Button> minBtn = Require("minBtn");
    Part<Engine::TextInput> input = Require("input");
    std::int64_t num = 0, maxNum = 0, minNum = 0;
    int step = 1;
    Callback<void(std::int64_t)> callback, addCallback;
};

}  // namespace Hotfix
