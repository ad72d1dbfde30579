#pragma once

#include "Hotfix/UI/AUIBaseComponent.h"

namespace Hotfix {

// The bar with the back button of full-screen windows.
class UIBottomBackBarComponent : public AUIBaseComponent {
public:
    void Awake();
    // Called once, instead of closing the front window.
    std::function<void()> Callback;
};

}  // namespace Hotfix
