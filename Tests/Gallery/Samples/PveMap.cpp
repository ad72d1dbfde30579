/*
 * Opens the windows of the season's map. Each sample fetches the map through Map, which requests
 * it, waits for it and then marks progress on the client's data alone.
 */
#include "Hotfix/PveMap/PveMapComponent.h"
#include "Hotfix/PveMap/PveMapHelper.h"
#include "Hotfix/UI/UIComponent.h"
#include "Tests/Gallery/Samples.h"
#include "Tests/Support/Client.h"

using namespace Hotfix;

namespace {

// Returns the season's map with all buffs taken and a wounded boss at the end of its first layer.
PveMapData& Map(Client& client) {
    PveMapHelper::RequestPveInfo(PveMapDefine::MAP_TYPE_SINGLE).Forget();
    auto& maps = PveMapComponent::Instance();
    // The request isn't awaited, so this waits until its reply has opened the map; only then is
    // there data to dereference.
    client.Until([&] { return maps.IsOpen(PveMapDefine::MAP_TYPE_SINGLE); });
    PveMapData& map = *maps.GetMapData(PveMapDefine::MAP_TYPE_SINGLE);
    for (const int node : {1002, 1005, 1006, 1014}) map.Rules().UpdateNodePassedState(node);
    map.Rules().UpdateBossHp(1016, PveMapNode::Hps{{701, 1700}});
    map.LastNodeId = 1006;
    return map;
}

Sample::Show With(const char* window, int node) {
    return [=](Client& client) {
        // Fetches the map when the sample runs, because the table below is built before there is a
        // client.
        PveMapData& map = Map(client);
        UIComponent::Instance().Show(window, &map, map.Get(node));
    };
}

const Sample samples[]{
    {"UIPveMapMain", [](Client& client) { UIComponent::Instance().Show("UIPveMapMain", &Map(client)); }},
    {"UIPveMapBuff", [](Client& client) { UIComponent::Instance().Show("UIPveMapBuff", &Map(client)); }},
    {"UIPveMapBuffReward", With("UIPveMapBuffReward", 1018)},
    {"UIPveBossInfo", With("UIPveBossInfo", 1016)},
    {"UIPveBossInfo6v6", With("UIPveBossInfo6v6", 1010)},
};

}  // namespace
