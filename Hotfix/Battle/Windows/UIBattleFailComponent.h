#pragma once

#include "Hotfix/Battle/Windows/UIBattleTeamPictureComponent.h"

namespace Hotfix {

// The defeat window. Arguments: the level and its type. Links to ways of becoming stronger.
class UIBattleFailComponent : public AUIBaseComponent {
public:
    void Awake();
    void OnShow(const WindowData& data) override;

private:
    Part<UIBattleTeamPictureComponent> team = Require("team");
    int levelType = 0;
};

}  // namespace Hotfix
