#pragma once

#include <map>

namespace Practice {

// What waits for the player, by the kind of red dot that says so (RedDotDefine). The client asks for it.
struct News {
    std::map<int, int> counts{{1, 1}};  // there is a letter
};

}  // namespace Practice
