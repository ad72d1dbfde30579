/*
 * Fills a summoner's record from the server's item_info and resets it on disposal.
 */
#include "Hotfix/Gear/SummonerData.h"

#include "Hotfix/Config/ConfigComponent.h"
#include "Hotfix/Proto/items.pb.h"

namespace Hotfix {

void SummonerData::Update(const item_info& info) {
    // The config rows depend on the tid alone, so they are looked up only if it changes or on the
    // first update, when ItemProto is still null.
    if (Tid != info.tid() || !ItemProto) {
        Tid = info.tid();
        ItemProto = &ConfigComponent::GetOrEmpty<item_proto>(Tid);
        SummonerProto = &ConfigComponent::GetOrEmpty<summoner_proto>(Tid);
    }
    IsEquiped = info.is_equiped() == 1;
}

void SummonerData::Dispose() {
    if (IsDisposed()) return;
    BaseData::Dispose();
    Tid = 0;
    IsEquiped = false;
    ItemProto = nullptr;
    SummonerProto = nullptr;
}

}  // namespace Hotfix
