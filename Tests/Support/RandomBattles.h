#pragma once

#include "Hotfix/Proto/battle.pb.h"
#include "Model/Config/ConfigTables.h"

// Random battles by number, the same in every build: heroes or a boss, every effect, every way to choose
// targets, projectiles, slow motion, counters. Their random numbers don't depend on the standard library.
class RandomBattles {
public:
    RandomBattles();

    // Returns the units and the seed, without turns.
    Hotfix::battle_result Units(int number) const;
    // Returns the battle with the turns that the practice server has chosen.
    Hotfix::battle_result Decided(int number);
    // The same after some turns were replaced by counters, passes and other targets. Every replay must have
    // the same result.
    Hotfix::battle_result Shuffled(int number);

    Model::ConfigTables tables;
};
