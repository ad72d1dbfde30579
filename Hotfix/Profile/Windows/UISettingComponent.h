#pragma once

#include "Engine/Ui/Toggle.h"
#include "Hotfix/UI/AUIBaseComponent.h"

namespace Hotfix {

// Switches music and sounds on and off. It is a window of its own, and a panel of the player's profile.
class UISettingComponent : public AUIBaseComponent {
public:
    void Awake();
    // As loud as it is now. From here on the analytics hear of changes; the window on its own tells them
    // none.
    void Show();

private:
    void ShowVolumes();
    void OnSwitched(int type, bool isOn);

    Part<Engine::Toggle> musicToggle = Require("musicToggleObject"),
                         soundToggle = Require("soundToggleObject");
    bool audioInited = false;
};

}  // namespace Hotfix
