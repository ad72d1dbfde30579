#pragma once

#include "Hotfix/UI/AUIBaseComponent.h"

namespace Hotfix {

enum class Fade { ToBlack, FromBlack };

// Blackens the whole screen, or gives it back. Opened with UIHelper::ShowBlackPanel.
class UIBlackPanelComponent : public AUIBaseComponent {
public:
    enum class AtEnd { Closes, Stays };
    // The callback runs before it closes.
    void Play(Fade fade, std::function<void()> callback, AtEnd atEnd, float fSpeed);
};

}  // namespace Hotfix
