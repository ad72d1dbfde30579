#pragma once

#include "Hotfix/UI/UIComponent.h"
#include "Hotfix/UI/UIHelper.h"

namespace Hotfix {

// Shows the loading window while this object exists, also if the coroutine that owns it is cancelled. The
// automatic login has its own loading window.
struct LoadingCover {
    LoadingCover() { UIHelper::ShowLoadingUI(); }
    ~LoadingCover() {
        if (UIComponent::InstanceOrNone()) UIHelper::HideLoadingUI();
    }
    LoadingCover(const LoadingCover&) = delete;
};

}  // namespace Hotfix
