#pragma once

#include "Hotfix/UI/AUIBaseComponent.h"

namespace Hotfix {

// The companion behind windows that fill the screen.
class UIBlurBgComponent : public AUIBaseComponent {
    Part<SceneObject> UIBlurBg = Require("UIBlurBg");
};

enum class Fade { ToBlack, FromBlack };

// Blackens the whole screen, or gives it back. Opened with UIHelper::ShowBlackPanel.
class UIBlackPanelComponent : public AUIBaseComponent {
public:
    enum class AtEnd { Closes, Stays };
    // The callback runs before it closes.
    void Play(Fade fade, std::function<void()> callback, AtEnd atEnd, float fSpeed);
};

// The frame that many windows stand in. Each fits it to its own size.
class UIWindowBgComponent : public AUIBaseComponent {
public:
    void SetWindow(Engine::Vector2 anchoredPosition, Engine::Vector2 sizeDelta);

private:
    Part<SceneObject> window = Require("window");
};

}  // namespace Hotfix
