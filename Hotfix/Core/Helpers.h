#pragma once

#include <algorithm>
#include <cstdint>
#include <span>
#include <string>
#include <string_view>

#include "Model/Core/JsonHelper.h"
#include "Model/Core/LayerNames.h"
#include "Model/View/PositionHelper.h"

// Small helpers of the game logic for numbers, texts and lists.
namespace Hotfix {

using Model::JsonHelper;
using Model::LayerNames;
using Model::PositionHelper;

struct StringDefine {
    // What stands behind a shortened number: thousands, millions, thousands of millions.
    static constexpr std::string_view KMB_ARRAY[] = {"", "K", "M", "KM"};
};

class NumHelper {
public:
    static std::string GetNumbStr(std::int64_t numb) { return std::to_string(numb); }
    // From a million on in at most six digits: 5000K, 12345M.
    static std::string GetNumStrWithKM(std::int64_t num);
    static std::string GetItemNumWithKM(int /*itemId*/, std::int64_t num) { return GetNumStrWithKM(num); }
};

class StringHelper {
public:
    // 0 for an empty text. Throws std::invalid_argument where it is no 32-bit number; white space around one
    // is fine.
    static int ToInt(std::string_view s);
    // Clones carry "(Clone)" in their names.
    static std::string RemoveParenthesesClone(std::string str);
};

class ArrayHelper {
public:
    static bool ContainItem(std::span<const int> arr, int item) { return std::ranges::count(arr, item) > 0; }
    // 0 for a missing value as well: what isn't there selects the first.
    static int FindIndex(const auto& array, const auto& value) {
        const auto found = std::ranges::find(array, value);
        return found == std::end(array) ? 0 : static_cast<int>(found - std::begin(array));
    }
};

// The kinds of reward that `reward_info.type` names.
struct ResourceDefine {
    static constexpr int PLAYER_EXP = 1;
    static constexpr int ITEM = 2;
    static constexpr int ROLE = 3;
    static constexpr int AP_EXP = 4;  // of the season pass
    // Heroes stand before items, and all other kinds at the end.
    static constexpr int TypeSort(int type) { return type == ROLE ? 1 : type == ITEM ? 2 : 3; }
};

}  // namespace Hotfix
