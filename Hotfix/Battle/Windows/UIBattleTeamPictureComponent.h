#pragma once

#include "Hotfix/UI/AUIBaseComponent.h"

namespace Hotfix {

// The player's heroes after the last battle. The template defines their positions and poses, "hero1" and so
// on. The hero with the most damage gets the first one.
class UIBattleTeamPictureComponent : public AUIBaseComponent {
public:
    void Awake() { ShowHeroes().Forget(); }

private:
    Engine::Task<> ShowHeroes();
};

}  // namespace Hotfix
