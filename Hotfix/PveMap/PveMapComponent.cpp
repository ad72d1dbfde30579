/*
 * Owns the PvE maps by type and finds the one to which the last battle belongs. Maps are created
 * on first demand and live until this component is disposed.
 */
#include "Hotfix/PveMap/PveMapComponent.h"

#include "Hotfix/Config/ConfigComponent.h"

namespace Hotfix {

void PveMapComponent::Dispose() {
    if (IsDisposed()) return;
    Component::Dispose();
    // Emptying the member first means that code run by a map's disposal finds no half-disposed
    // maps here.
    for (const auto& [type, map] : std::exchange(maps, {})) map->Dispose();
}

PveMapData* PveMapComponent::GetMapData(int mapType) const {
    const auto found = maps.find(mapType);
    return found == maps.end() ? nullptr : found->second;
}

PveMapData& PveMapComponent::GetOrCreate(int mapType) {
    // A reference to the slot, so the assignment below also stores the new map.
    PveMapData*& map = maps[mapType];
    if (!map) map = &ComponentFactory::CreateData<PveMapData>(std::to_string(mapType), mapType);
    return *map;
}

bool PveMapComponent::IsOpen(int mapType) const {
    const PveMapData* const map = GetMapData(mapType);
    return map && map->MapId() >= 1 && !map->IsExpired();
}

PveMapData* PveMapComponent::LastBattleMap() const {
    // The battle's map id leads to a type through the table. An unknown id gives null.
    const auto* const map = ConfigComponent::Get<pve_map_proto>(LastBattleMapId);
    return map ? GetMapData(map->map_type) : nullptr;
}

void PveMapComponent::UpdateLastBossNodePassedState() {
    PveMapData* const map = LastBattleMap();
    if (!map) return;
    map->LastNodeId = LastBattleNodeId;
    map->Rules().UpdateNodePassedState(LastBattleNodeId);
}

}  // namespace Hotfix
