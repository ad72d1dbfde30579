#pragma once

#include "Hotfix/UI/AUIBaseComponent.h"

namespace Hotfix {

enum class Fade { ToBlack, FromBlack };

// Fades the whole screen to or from black. Use UIHelper::ShowBlackPanel to open it.
class UIBlackPanelComponent : public AUIBaseComponent {
public:
    enum class AtEnd { Closes, Stays };
    // Calls `callback` before the window closes.
    void Play(Fade fade, std::function<void()> callback, AtEnd atEnd, float fSpeed);
};

}  // namespace Hotfix
