#pragma once

#include "Hotfix/UI/AUIBaseComponent.h"

namespace Hotfix {

// The player's heroes of the last battle, as they are after it. The template has places for them, "hero1" and
// so on, and says how each stands there: who did most damage has the first one.
class UIBattleTeamPictureComponent : public AUIBaseComponent {
public:
    void Awake();
};

}  // namespace Hotfix
