#pragma once

#include "Hotfix/Battle/Windows/UIBattleTeamPictureComponent.h"

namespace Hotfix {

// A battle is lost. Opened with the level and its type. It leads to what makes the player stronger.
class UIBattleFailComponent : public AUIBaseComponent {
public:
    void Awake();
    void OnShow(const WindowData& data) override;

private:
    Part<UIBattleTeamPictureComponent> team = Require("team");
    int levelType = 0;
};

}  // namespace Hotfix
