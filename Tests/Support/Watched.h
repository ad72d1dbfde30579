#pragma once

#include "Hotfix/Battle/BattleManagerComponent.h"
#include "Hotfix/Battle/PictureStage.h"

// Battles are watched on their stage while this lives.
struct Watched {
    Watched() { Hotfix::BattleManagerComponent::MakeShow = Hotfix::PictureStage::Make; }
    ~Watched() { Hotfix::BattleManagerComponent::MakeShow = nullptr; }
};
