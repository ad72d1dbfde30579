#pragma once

#include "Engine/Ui/Toggle.h"
#include "Hotfix/UI/AUIBaseComponent.h"

namespace Hotfix {

// Switches music and sounds on and off. Used as a window, and as a panel of the player's profile.
class UISettingComponent : public AUIBaseComponent {
public:
    void Awake();
    // Shows the current volumes. Changes after this call are reported to the analytics services; the window
    // doesn't call it.
    void Show();

private:
    void ShowVolumes();
    void OnSwitched(int type, bool isOn);

    Part<Engine::Toggle> musicToggle = Require("musicToggleObject"),
                         soundToggle = Require("soundToggleObject");
    bool audioInited = false;
};

}  // namespace Hotfix
