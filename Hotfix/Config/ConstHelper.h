#pragma once

#include <vector>

#include "Hotfix/Config/ConstProtoDefine.h"

namespace Hotfix {

// ConstHelper::GetConst(ConstProtoDefine::FRIENDS_LIMIT)
class ConstHelper {
public:
    // Returns all values of a constant. Throws std::out_of_range with the key if the tables don't have it.
    static const std::vector<int>& GetConstList(int key);
    static int GetConst(int key, std::size_t position = 0);
};

}  // namespace Hotfix
