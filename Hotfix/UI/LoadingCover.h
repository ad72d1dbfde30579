#pragma once

#include "Hotfix/UI/UIComponent.h"
#include "Hotfix/UI/UIHelper.h"

namespace Hotfix {

// The loading window for as long as it lives: also when the routine that waits behind it is ended. The
// automatic login has its own.
struct LoadingCover {
    LoadingCover() { UIHelper::ShowLoadingUI(); }
    ~LoadingCover() {
        if (UIComponent::InstanceOrNone()) UIHelper::HideLoadingUI();
    }
    LoadingCover(const LoadingCover&) = delete;
};

}  // namespace Hotfix
