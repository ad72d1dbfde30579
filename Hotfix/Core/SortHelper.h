#pragma once

#include <algorithm>
#include <compare>
#include <tuple>
#include <type_traits>
#include <utility>
#include <vector>

// Sorts the game's lists. A rule returns the sort key of a record, usually a tuple; smaller keys come first
// unless they are `Descending`. Each feature keeps its rules next to its records:
//
//     SortHelper::Sort(roles, SortHelper::SortRoleDefault);
//
// The sort is stable.
namespace Hotfix::SortHelper {

template <class T>
struct Descending {
    T value;
    explicit Descending(T value) : value(std::move(value)) {}
    bool operator==(const Descending&) const = default;
    auto operator<=>(const Descending& other) const { return other.value <=> value; }
};

// Sorts records, pointers to them, or ids. Calls the rule once for each.
template <class Item, class Rule>
void Sort(std::vector<Item>& list, const Rule& rule) {
    const auto keyOf = [&rule](const Item& item) {
        if constexpr (std::is_pointer_v<Item>) {
            return rule(*item);
        } else {
            return rule(item);
        }
    };
    using Key = decltype(keyOf(std::declval<Item>()));
    std::vector<std::pair<Key, Item>> keyed;
    keyed.reserve(list.size());
    for (Item& item : list) {
        Key key = keyOf(item);
        keyed.emplace_back(std::move(key), std::move(item));
    }
    std::ranges::stable_sort(keyed, {}, &std::pair<Key, Item>::first);
    std::ranges::transform(keyed, list.begin(), [](auto& each) { return std::move(each.second); });
}

}  // namespace Hotfix::SortHelper
