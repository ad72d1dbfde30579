#pragma once

#include "Hotfix/Config/RowLists.h"
#include "Hotfix/Config/Rows/Items.h"
#include "Hotfix/Units/BaseData.h"

namespace Hotfix {

class item_info;

// A summoner in the bag. Only the heroes' records say who wears it.
class SummonerData : public BaseData {
public:
    static constexpr int Count = 1;
    int Tid = 0;
    bool IsEquiped = false;
    const item_proto* ItemProto = nullptr;  // not null after the first Update, like the next one
    const summoner_proto* SummonerProto = nullptr;

    int Quality() const { return ItemProto->c_quality; }
    int Star() const { return SummonerProto->star; }
    std::int64_t GetFinalAttrValue(int key) const { return SumOf(SummonerProto->delta_attr, key); }

    void Update(const item_info& info);
    void Dispose() override;
};

}  // namespace Hotfix
