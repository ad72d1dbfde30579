#pragma once

#include "Hotfix/Config/Rows/Items.h"
#include "Hotfix/Units/BaseData.h"

namespace Hotfix {

class item_info;

// A stack in the bag: an item, a fragment or a currency.
class ItemData : public BaseData {
public:
    int Tid = 0;
    const item_proto* ItemProto = nullptr;  // not null after the first Update
    std::int64_t Count = 0;
    bool CanSell() const { return ItemProto->sell == 1; }

    // Raises "ItemDataAdd" if the count has increased.
    void Update(const item_info& info);
    void Dispose() override;
};

}  // namespace Hotfix
