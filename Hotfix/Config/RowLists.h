#pragma once

#include <cstdint>
#include <string>
#include <vector>

// Helpers for the lists that rows carry: [attribute, value], [item, count], [from, to, factor] …
namespace Hotfix {

using RowList = std::vector<std::vector<int>>;

// One entry of a row; 0 where the row is too short.
inline int At(const std::vector<int>& row, std::size_t position) {
    return position < row.size() ? row[position] : 0;
}

// What the list gives for a key, all of its entries together.
inline std::int64_t SumOf(const RowList& list, int key) {
    std::int64_t sum = 0;
    for (const auto& row : list) {
        if (At(row, 0) == key) sum += At(row, 1);
    }
    return sum;
}

// The first entry with this key, or none.
inline const std::vector<int>* FindRow(const RowList& list, int key) {
    for (const auto& row : list) {
        if (At(row, 0) == key) return &row;
    }
    return nullptr;
}

// The key of a table that has several: "5_6_2".
template <class... Number>
std::string JoinKey(int first, Number... others) {
    std::string key = std::to_string(first);
    ((key += '_', key += std::to_string(others)), ...);
    return key;
}

}  // namespace Hotfix
