/*
 * Keeps the bag in step with the server. Each record of a message goes by the type of its item row
 * into one of six lists, where it is created, updated or disposed; then the kinds that the message
 * contained are announced on the window bus. Lookups by tid first choose a list and then scan it,
 * while lookups by sid ask the list directly. The first message fills the lists without window
 * events, though ItemData still raises its own event.
 */
#include "Hotfix/Bag/ItemComponent.h"

#include "Hotfix/Bag/ItemDefine.h"
#include "Hotfix/Bag/ItemHelper.h"
#include "Hotfix/Bag/ItemSort.h"
#include "Hotfix/Config/ConfigComponent.h"
#include "Hotfix/Config/Rows/Heroes.h"
#include "Hotfix/Core/Arithmetic.h"
#include "Hotfix/Core/GameDefine.h"
#include "Hotfix/Gear/BagRecords.h"
#include "Hotfix/Net/TimeHelper.h"
#include "Hotfix/Proto/items.pb.h"
#include "Hotfix/UI/UIEventComponent.h"
#include "Model/Core/TimerComponent.h"

namespace Hotfix {
namespace {

// Finds the record by sid and creates, updates or removes it. A count of 0 for an unknown sid
// matches no branch, so a repeated removal changes nothing.
template <class Record>
void Apply(ItemComponent::Records<Record>& records, const item_info& info) {
    Record* record = records.Get(info.sid());
    if (record && info.count() == 0) {
        // The record leaves the list before it is disposed, so that the list doesn't hold a
        // disposed one.
        records.Remove(info.sid());
        record->Dispose();
    } else if (record) {
        record->Update(info);
    } else if (info.count() > 0) {
        record = &ComponentFactory::CreateData<Record>(info.sid());
        // Update runs before Add, so the event that a new ItemData raises goes out while the bag
        // doesn't list the stack yet.
        record->Update(info);
        records.Add(info.sid(), record);
    }
}

template <class Record>
void DisposeAll(ItemComponent::Records<Record>& records) {
    for (Record* record : records.Values()) record->Dispose();
    records.Clear();
}

}  // namespace

void ItemComponent::Awake() { isFirstUpdate = true; }

void ItemComponent::Dispose() {
    if (IsDisposed()) return;
    Component::Dispose();
    DisposeAll(itemDatas);
    DisposeAll(chipDatas);
    DisposeAll(tokenDatas);
    DisposeAll(equipDatas);
    DisposeAll(artifactDatas);
    DisposeAll(summonerDatas);
}

void ItemComponent::UpdateItems(const Repeated<item_info>& items) {
    auto& bus = UIEventComponent::Instance();
    std::set<int> changed;
    for (const item_info& info : items) {
        // A record whose type matches no case below isn't stored.
        const int type = ConfigComponent::GetOrEmpty<item_proto>(info.tid()).type;
        changed.insert(type);
        switch (type) {
            case ItemTypeDefine::ITEM:
                Apply(itemDatas, info);
                break;
            case ItemTypeDefine::CHIP:
                Apply(chipDatas, info);
                break;
            case ItemTypeDefine::EQUIP:
                Apply(equipDatas, info);
                break;
            case ItemTypeDefine::PET:
                Apply(summonerDatas, info);
                break;
            case ItemTypeDefine::ARTIFACT:
                Apply(artifactDatas, info);
                break;
            case ItemTypeDefine::TOKEN:
                Apply(tokenDatas, info);
                if (!isFirstUpdate) {
                    // Raised inside the loop, before the later records of the same message are
                    // applied.
                    bus.Invoke(EventIdType::CURRENCY_DATA_CHANGE, info.tid(), info.count());
                }
                break;
        }
    }
    // The exchange clears the flag and returns its old value, so only the first call ends here.
    // Later calls go on even if the message is empty, and still raise the final event.
    if (std::exchange(isFirstUpdate, false)) return;
    // The order of this table, not that of the message, decides the order of the events, and each
    // is raised at most once per message. Currencies are absent because the loop has already
    // announced them one by one.
    constexpr std::pair<int, WindowEvent<>> events[] = {
        {ItemTypeDefine::ITEM, EventIdType::BAG_ITEM_CHANGE},
        {ItemTypeDefine::CHIP, EventIdType::CHIP_DATA_CHANGE},
        {ItemTypeDefine::PET, EventIdType::SUMMONER_DATA_CHANGE},
        {ItemTypeDefine::EQUIP, EventIdType::EQUIP_DATA_CHANGE},
        {ItemTypeDefine::ARTIFACT, EventIdType::ARTIFACT_DATA_CHANGE},
    };
    for (const auto& [type, event] : events) {
        if (changed.contains(type)) bus.Invoke(event);
    }
    bus.Invoke(EventIdType::ITEM_DATA_CHANGE);
}

const ItemComponent::Records<ItemData>* ItemComponent::GetList(int tid) const {
    switch (ConfigComponent::GetOrEmpty<item_proto>(tid).type) {
        case ItemTypeDefine::ITEM:
            return &itemDatas;
        case ItemTypeDefine::TOKEN:
            return &tokenDatas;
        case ItemTypeDefine::CHIP:
            return &chipDatas;
    }
    // Equipment, artifacts and summoners have record types of their own, so lookups by tid find
    // nothing for them and their count is 0.
    return nullptr;
}

const ItemData* ItemComponent::Find(int tid) const {
    const auto* list = GetList(tid);
    if (!list) return nullptr;
    const auto found = std::ranges::find(list->Values(), tid, &ItemData::Tid);
    return found == list->Values().end() ? nullptr : *found;
}

std::int64_t ItemComponent::GetItemCount(int tid) const {
    const ItemData* item = Find(tid);
    return item ? item->Count : 0;
}

std::string ItemComponent::GetItemSidByTid(int tid) const {
    const ItemData* item = Find(tid);
    return item ? item->Sid : "";
}

// With stacks of 30 and 20 of the same row, in that order, this returns 50, while GetItemCount
// returns 30.
std::int64_t ItemComponent::GetTotalCount(int tid) const {
    std::int64_t total = 0;
    const auto* list = GetList(tid);
    if (!list) return total;
    for (const ItemData* item : list->Values()) {
        if (item->Tid == tid) total = Arithmetic::Add(total, item->Count);
    }
    return total;
}

ItemData* ItemComponent::Get(int itemType, const std::string& sid) const {
    // Every type but CHIP is looked up among the items, so the sid of a currency or a piece of
    // equipment isn't found here.
    return itemType == ItemTypeDefine::CHIP ? GetByChipSid(sid) : GetByItemSid(sid);
}

std::vector<std::string> ItemComponent::GetBagItems() const {
    return GetSortedSids(itemDatas.Values(), SortHelper::SortItemInBag);
}

std::vector<std::string> ItemComponent::GetBagChips() const {
    return GetSortedSids(chipDatas.Values(), SortHelper::SortChipInBag);
}

std::vector<ItemData*> ItemComponent::GetEnchantItems() const {
    std::vector<ItemData*> found;
    std::ranges::copy_if(itemDatas.Values(), std::back_inserter(found), [](const ItemData* item) {
        return item->ItemProto->sub_type == ItemSubTypeDefine::ITEM_ENCHANTMENT;
    });
    return found;
}

Engine::Task<bool> ItemComponent::HasCanComposeChipItem() {
    const Ref<ItemComponent> self = this;
    co_await TimeHelper::Timer().WaitAsync(GameDefine::FRAME_TIME_MS);
    // The bag may have been disposed during the wait, so the Ref must be tested before chipDatas
    // is read.
    if (!self) co_return false;
    co_return std::ranges::any_of(chipDatas.Values(), [](const ItemData* chip) {
        return ItemHelper::GetChipComposeMaxCount(chip->Tid, chip->Count) > 0;
    });
}

void Item_MsgHandler::Run(std::shared_ptr<const update_item_s2c> message) {
    ItemComponent::Instance().UpdateItems(message->items());
}

}  // namespace Hotfix
