/*
 * Holds one PvE map with its nodes and answers questions about them. Awake attaches the rules
 * component, which fills the map: it calls Begin for the header data and then rebuilds the nodes.
 * The map owns its nodes and disposes them in Clear, so pointers to them don't outlast the next
 * full update.
 */
#include "Hotfix/PveMap/PveMapData.h"

#include "Engine/Core/Format.h"
#include "Hotfix/Adventure/LevelDefine.h"
#include "Hotfix/Config/ConfigComponent.h"
#include "Hotfix/Core/Log.h"
#include "Hotfix/Net/TimeHelper.h"
#include "Hotfix/Player/PlayerComponent.h"
#include "Hotfix/PveMap/PveMapHelper.h"

namespace Hotfix {

void PveMapData::Awake(int type) {
    mapType = type;
    AddComponent<PveMapDataComponent>();
}

void PveMapData::Dispose() {
    if (IsDisposed()) return;
    Clear();
    BaseData::Dispose();
}

void PveMapData::Clear() {
    // The list is emptied before the nodes are disposed, so it never offers a disposed one.
    for (PveMapNode* const node : std::exchange(nodes, {})) node->Dispose();
}

int PveMapData::LevelType() const {
    return mapType == PveMapDefine::MAP_TYPE_SINGLE ? LevelDefine::LEVEL_TYPE_SINGLE_PVE
                                                    : LevelDefine::LEVEL_TYPE_MULT_PVE;
}

int PveMapData::MonsterLevel() const {
    if (mapType == PveMapDefine::MAP_TYPE_SINGLE) return playerLevel;
    return PlayerComponent::Instance().PlayerInfoData->Level();
}

// The end second itself still counts as open.
bool PveMapData::IsExpired() const { return EndTime < TimeHelper::ServerNowSeconds(); }

// Compares the new id and start time with the old ones, so LastNodeId must be settled before Proto
// and StartTime are overwritten. With map 5 and start time 1000 in both updates, a local node 12
// survives a server value of 11; with start time 2000 it becomes 11.
void PveMapData::Begin(int mapId, int startTime, int endTime, int lastNode) {
    // On the same map, the player may have moved since the server's last update. A later season may use this
    // map again, but has another start time.
    if (LastNodeId == 0 || mapId != MapId() || startTime != StartTime) LastNodeId = lastNode;
    Proto = mapId >= 1 ? ConfigComponent::Get<pve_map_proto>(mapId) : nullptr;
    if (mapId >= 1 && !Proto) Log::Error(Engine::Format("There is no PvE map {0}", mapId));
    StartTime = startTime;
    EndTime = endTime;
    // Boxes from a reply must therefore be added after this call.
    takenBoxes.clear();
}

std::vector<PveMapNode*> PveMapData::GetNodes(int layer) const {
    std::vector<PveMapNode*> found;
    std::ranges::copy_if(nodes, std::back_inserter(found),
                         [&](const PveMapNode* node) { return node->Layer() == layer; });
    return found;
}

PveMapNode* PveMapData::Get(int nodeId) const {
    const auto found = std::ranges::find(nodes, nodeId, &PveMapNode::NodeId);
    return found == nodes.end() ? nullptr : *found;
}

PveMapNode* PveMapData::GetEndNode(int layer) const {
    const auto found = std::ranges::find_if(
        nodes, [&](const PveMapNode* node) { return node->IsEndNode() && node->Layer() == layer; });
    return found == nodes.end() ? nullptr : *found;
}

PveMapDataComponent& PveMapData::Rules() const { return *GetComponent<PveMapDataComponent>(); }

}  // namespace Hotfix
