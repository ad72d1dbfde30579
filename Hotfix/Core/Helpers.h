#pragma once

#include <algorithm>
#include <cstdint>
#include <span>
#include <string>
#include <string_view>

#include "Model/Core/JsonHelper.h"
#include "Model/Core/LayerNames.h"
#include "Model/View/PositionHelper.h"

namespace Hotfix {

using Model::JsonHelper;
using Model::LayerNames;
using Model::PositionHelper;

struct StringDefine {
    // Suffixes of shortened numbers: thousands, millions, billions.
    static constexpr std::string_view KMB_ARRAY[] = {"", "K", "M", "KM"};
};

class NumHelper {
public:
    static std::string GetNumbStr(std::int64_t numb) { return std::to_string(numb); }
    // Shortens numbers from a million on to at most six digits: 5000K, 12345M.
    static std::string GetNumStrWithKM(std::int64_t num);
    static std::string GetItemNumWithKM(int /*itemId*/, std::int64_t num) { return GetNumStrWithKM(num); }
};

class StringHelper {
public:
    // Parses a 32-bit integer, which may have white space around it. Returns 0 for an empty text. Throws
    // std::invalid_argument for anything else.
    static int ToInt(std::string_view s);
    // Removes "(Clone)", which clones have in their names.
    static std::string RemoveParenthesesClone(std::string str);
};

class ArrayHelper {
public:
    static bool ContainItem(std::span<const int> arr, int item) { return std::ranges::count(arr, item) > 0; }
    // Also returns 0 if the value is missing: then the first one is selected.
    static int FindIndex(const auto& array, const auto& value) {
        const auto found = std::ranges::find(array, value);
        return found == std::end(array) ? 0 : static_cast<int>(found - std::begin(array));
    }
};

// The values of `reward_info.type`.
struct ResourceDefine {
    static constexpr int PLAYER_EXP = 1;
    static constexpr int ITEM = 2;
    static constexpr int ROLE = 3;
    static constexpr int AP_EXP = 4;  // of the season pass
    // Sort key: heroes come first, then items, then everything else.
    static constexpr int TypeSort(int type) { return type == ROLE ? 1 : type == ITEM ? 2 : 3; }
};

}  // namespace Hotfix
