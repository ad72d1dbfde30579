/*
 * Lets the back button run a callback set for one click, or else asks the window manager to go
 * back.
 */
#include "Hotfix/Windows/UIBottomBackBarComponent.h"

#include "Hotfix/UI/UIComponent.h"

namespace Hotfix {

void UIBottomBackBarComponent::Awake() {
    OnClick("backBtn", [this] {
        // Emptied before the call, so the callback can set its successor.
        if (const auto callback = std::exchange(Callback, nullptr)) {
            callback();
        } else {
            UIComponent::Instance().HideTopInfoRefUI();
        }
    });
}

}  // namespace Hotfix
