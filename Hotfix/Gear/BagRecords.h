#pragma once

#include "Hotfix/Bag/ItemComponent.h"
#include "Hotfix/Core/SortHelper.h"

// Helpers for the equipment, artifacts and summoners in the bag.
namespace Hotfix {

// Returns the records that no hero wears, in the bag's order.
template <class Record>
std::vector<Record*> GetUnworn(const ItemComponent::Records<Record>& records) {
    std::vector<Record*> free = records.Values();
    std::erase_if(free, [](const Record* record) { return record->IsEquiped; });
    return free;
}

template <class Record, class Rule>
std::vector<std::string> GetSortedSids(std::vector<Record*> records, const Rule& rule) {
    SortHelper::Sort(records, rule);
    std::vector<std::string> sids;
    sids.reserve(records.size());
    for (const Record* record : records) sids.push_back(record->Sid);
    return sids;
}

// Returns the best record that no hero wears (the first of equal ones), or null if it doesn't beat `worn`.
template <class Record, class Weight>
Record* GetBest(const ItemComponent::Records<Record>& records, const Record* worn, const Weight& weight) {
    std::int64_t bar = worn ? weight(*worn) : 0;
    Record* best = nullptr;
    for (Record* record : GetUnworn(records)) {
        if (weight(*record) <= bar) continue;
        best = record;
        bar = weight(*record);
    }
    return best;
}

}  // namespace Hotfix
