/*
 * Reads each amount from the real bag on first use and then answers from its own map, where
 * ChangeItemNum can replace it. Each change of the real items empties the map, simulated amounts
 * included.
 */
#include "Hotfix/Bag/VirtualItemBagComponent.h"

#include "Hotfix/Bag/GameResHelper.h"

namespace Hotfix {

void VirtualItemBagComponent::Awake() {
    RefreshData();
    listener =
        UIEventComponent::Instance().AddListener(EventIdType::ITEM_DATA_CHANGE, [this] { RefreshData(); });
}

void VirtualItemBagComponent::Dispose() {
    if (IsDisposed()) return;
    Component::Dispose();
    // The listener captures `this`, so it must not outlive the component.
    if (auto* bus = UIEventComponent::InstanceOrNone()) bus->RemoveListener(listener);
    RefreshData();
}

std::int64_t VirtualItemBagComponent::GetItemNum(int tid) {
    const auto found = virtualItemDatas.find(tid);
    if (found != virtualItemDatas.end()) return found->second;
    return virtualItemDatas[tid] = GameResHelper::GetItemNum(tid);
}

}  // namespace Hotfix
