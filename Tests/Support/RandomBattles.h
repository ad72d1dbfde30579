#pragma once

#include "Hotfix/Proto/battle.pb.h"
#include "Model/Config/ConfigTables.h"

// Battles of all kinds by number, each the same in every build: heroes or a boss, every effect, every way of
// choosing targets, projectiles, slow motion, counters. What is drawn for them comes from no library.
class RandomBattles {
public:
    RandomBattles();

    // The units and the seed, still to be fought out.
    Hotfix::battle_result Units(int number) const;
    // Fought out by the practice server's referee.
    Hotfix::battle_result Decided(int number);
    // With some commands that were turned into counters, passes, other skills and other targets. Any replay
    // must come to the same of it.
    Hotfix::battle_result Shuffled(int number);

    Model::ConfigTables tables;
};
