#pragma once

#include "Hotfix/UI/AUIBaseComponent.h"

namespace Hotfix {

// The way back out of a window that fills the screen.
class UIBottomBackBarComponent : public AUIBaseComponent {
public:
    void Awake();
    // Instead, once.
    std::function<void()> Callback;
};

}  // namespace Hotfix
