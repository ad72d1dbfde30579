#pragma once

#include "Hotfix/Battle/BattleManagerComponent.h"
#include "Hotfix/Battle/PictureStage.h"

// Lets the client show battles with graphics while this object exists.
struct Watched {
    Watched() { Hotfix::BattleManagerComponent::MakeShow = Hotfix::PictureStage::Make; }
    ~Watched() { Hotfix::BattleManagerComponent::MakeShow = nullptr; }
};
