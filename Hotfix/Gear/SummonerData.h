#pragma once

#include "Hotfix/Config/RowLists.h"
#include "Hotfix/Config/Rows/Items.h"
#include "Hotfix/Units/BaseData.h"

namespace Hotfix {

class item_info;

// A summoner in the bag. Whom it is worn by only the hero says.
class SummonerData : public BaseData {
public:
    static constexpr int Count = 1;
    int Tid = 0;
    bool IsEquiped = false;
    const item_proto* ItemProto = nullptr;  // never none once updated, as the next
    const summoner_proto* SummonerProto = nullptr;

    int Quality() const { return ItemProto->c_quality; }
    int Star() const { return SummonerProto->star; }
    std::int64_t GetFinalAttrValue(int key) const { return SumOf(SummonerProto->delta_attr, key); }

    void Update(const item_info& info);
    void Dispose() override;
};

}  // namespace Hotfix
