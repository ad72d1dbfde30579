#pragma once

#include "Hotfix/UI/AUIBaseComponent.h"

namespace Hotfix {

// Home: where the player starts from and comes back to.
class UILobbyComponent : public AUIBaseComponent {
public:
    void Awake();
};

}  // namespace Hotfix
