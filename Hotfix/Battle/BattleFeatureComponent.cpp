/*
 * Runs timed stage effects from the tables and applies their influence on the battle's clock.
 * StartFeature lists an effect under a new number and tells the display; Update ages the listed
 * effects; End undoes the change of speed and gives the display the same number.
 */
#include "Hotfix/Battle/BattleFeatureComponent.h"

#include "Hotfix/Battle/Battle.h"
#include "Hotfix/Config/RowLists.h"

namespace Hotfix {

void BattleFeatureComponent::StartFeature(int featureID, Creature& caster,
                                          const std::vector<Creature*>& targets) {
    const auto* row = battle.Tables.Get<battle_feature_proto>(featureID);
    if (!row || row->type < BattleFeatureDefine::BLACK_ROOM || row->type > BattleFeatureDefine::SHAKE_CAMERA)
        return;
    if (row->type == BattleFeatureDefine::BLACK_ROOM) battle.Time.FullSpeed();
    // Numbers aren't reused, so one row can run twice at once and each run ends by itself.
    featureList.push_back({.number = ++started, .row = row});
    battle.Shown.StartFeature(started, *row, caster, targets);
}

void BattleFeatureComponent::UpdateOne(Feature& feature) const {
    feature.procTime += battle.Time.FrameTime();
    // Set again in each update: 300 gives 0.3, and 1500 is cut to 1. If another slow motion ends
    // and resets the scale, the next update restores this one.
    if (feature.row->type == BattleFeatureDefine::SLOW_MOTION) {
        battle.Time.LogicTimeScale =
            std::clamp(static_cast<float>(At(feature.row->int_paramsList, 0)) / 1000.0f, 0.0f, 1.0f);
    }
}

void BattleFeatureComponent::End(const Feature& feature) const {
    if (feature.row->type == BattleFeatureDefine::BLACK_ROOM) battle.Time.FullSpeed();
    if (feature.row->type == BattleFeatureDefine::SLOW_MOTION) battle.Time.LogicTimeScale = 1.0f;
    battle.Shown.EndFeature(feature.number);
}

void BattleFeatureComponent::Update() {
    // Age is checked before it grows: with a duration of 100 and frames of 40, three updates reach
    // 120 and the fourth ends the effect.
    const auto isOver = [](const Feature& feature) { return feature.procTime >= feature.row->duration; };
    std::vector<Feature> over;
    for (Feature& feature : featureList) {
        isOver(feature) ? over.push_back(feature) : UpdateOne(feature);
    }
    for (const Feature& feature : over) {
        // Erased before End runs, so that IsInBlackRoom no longer counts it. The loop goes over
        // copies, which erasing doesn't touch.
        std::erase_if(featureList, [&](const Feature& each) { return each.number == feature.number; });
        End(feature);
    }
}

bool BattleFeatureComponent::IsInBlackRoom() const {
    const auto isRoom = [](const Feature& each) { return each.row->type == BattleFeatureDefine::BLACK_ROOM; };
    return std::ranges::any_of(featureList, isRoom);
}

void BattleFeatureComponent::EndAll() {
    for (const Feature& feature : std::exchange(featureList, {})) End(feature);
}

}  // namespace Hotfix
