#pragma once

#include <vector>

#include "Hotfix/Config/Rows/Battle.h"

namespace Hotfix {

class Battle;
class Creature;

struct BattleFeatureDefine {
    static constexpr int BLACK_ROOM = 1;
    static constexpr int SLOW_MOTION = 2;
    static constexpr int SHAKE_CAMERA = 3;
};

// Starts and ends stage effects. The rules measure their time, because slow motion changes when hits land.
class BattleFeatureComponent {
public:
    explicit BattleFeatureComponent(Battle& battle) : battle(battle) {}

    // Does nothing if the tables lack the id.
    void StartFeature(int featureID, Creature& caster, const std::vector<Creature*>& targets);
    void Update();
    void EndAll();
    bool IsInBlackRoom() const;

private:
    struct Feature {
        int number;
        const battle_feature_proto* row;
        int procTime = 0;
    };
    void UpdateOne(Feature& feature) const;
    void End(const Feature& feature) const;

    Battle& battle;
    std::vector<Feature> featureList;
    int started = 0;
};

}  // namespace Hotfix
