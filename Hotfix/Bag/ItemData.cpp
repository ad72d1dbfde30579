/*
 * Takes over a stack's row and count from the server's record, and clears them on disposal.
 */
#include "Hotfix/Bag/ItemData.h"

#include "Hotfix/Config/ConfigComponent.h"
#include "Hotfix/Core/EventIdType.h"
#include "Hotfix/Core/Game.h"
#include "Hotfix/Proto/items.pb.h"

namespace Hotfix {

void ItemData::Update(const item_info& info) {
    if (Tid != info.tid() || !ItemProto) {
        Tid = info.tid();
        ItemProto = &ConfigComponent::GetOrEmpty<item_proto>(Tid);
    }
    const std::int64_t old = std::exchange(Count, info.count());
    // A new record starts with a count of 0, so its first Update raises the event too.
    if (Count > old) Game::EventSystem().Run(EventIdType::ITEM_DATA_ADD, Tid);
}

void ItemData::Dispose() {
    if (IsDisposed()) return;
    BaseData::Dispose();
    Tid = 0;
    ItemProto = nullptr;
    Count = 0;
}

}  // namespace Hotfix
