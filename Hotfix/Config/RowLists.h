#pragma once

#include <cstdint>
#include <string>
#include <vector>

// Helpers for lists in rows: [attribute, value], [item, count], [from, to, factor] …
namespace Hotfix {

using RowList = std::vector<std::vector<int>>;

// Returns an element of a row, or 0 if the row is too short.
inline int At(const std::vector<int>& row, std::size_t position) {
    return position < row.size() ? row[position] : 0;
}

// Returns the sum of all values with this key.
inline std::int64_t SumOf(const RowList& list, int key) {
    std::int64_t sum = 0;
    for (const auto& row : list) {
        if (At(row, 0) == key) sum += At(row, 1);
    }
    return sum;
}

// Returns the first entry with this key, or null.
inline const std::vector<int>* FindRow(const RowList& list, int key) {
    for (const auto& row : list) {
        if (At(row, 0) == key) return &row;
    }
    return nullptr;
}

// Returns the id of a row with a compound key: "5_6_2".
template <class... Number>
std::string JoinKey(int first, Number... others) {
    std::string key = std::to_string(first);
    ((key += '_', key += std::to_string(others)), ...);
    return key;
}

}  // namespace Hotfix
