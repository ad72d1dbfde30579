#pragma once

#include "Engine/Ui/Slider.h"
#include "Hotfix/Adventure/Windows/UIBossHeadIconComponent.h"

namespace Hotfix {

// The head of a monster above its health bar. The template is "UIBossHeadWithPBar".
class UIBossHeadWithPBarComponent : public AUIBaseComponent {
public:
    // `progress` is the health, from 0 to 1.
    void Show(int monsterCase, float progress, int monsterLevel) {
        progressBar->SetValue(progress);
        head->Show(monsterCase, monsterLevel);
    }

private:
    Part<UIBossHeadIconComponent> head = Require("iconParent");
    Part<Engine::Slider> progressBar = Require("ProgressBar");
};

}  // namespace Hotfix
