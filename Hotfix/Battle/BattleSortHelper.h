#pragma once

#include <cstddef>
#include <utility>
#include <vector>

#include "Hotfix/Battle/Creature.h"

namespace Hotfix::BattleSortHelper {

template <class T>
int Compare(const T& a, const T& b) {
    return a < b ? -1 : b < a ? 1 : 0;
}

// Sorts a list by insertion: elements move forward while `compare(element, predecessor)` is negative. Some
// comparisons draw random numbers, so that their number and order are part of the rules.
template <class T, class Comparison>
void Sort(std::vector<T>& list, const Comparison& compare) {
    for (std::size_t i = 1; i < list.size(); ++i) {
        for (std::size_t k = i; k > 0 && compare(list[k], list[k - 1]) < 0; --k)
            std::swap(list[k], list[k - 1]);
    }
}

// Sorts by action time: the next unit to act comes first.
inline int SortCreatureCT(const Creature* a, const Creature* b) {
    return Compare(b->Data.GetByKey(AttrKeyDefine::CT), a->Data.GetByKey(AttrKeyDefine::CT));
}

}  // namespace Hotfix::BattleSortHelper
