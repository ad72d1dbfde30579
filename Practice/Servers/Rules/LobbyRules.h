#pragma once

#include <map>

namespace Practice {

// Numbers of new things by red dot (RedDotDefine), for the dots that the client requests from the server.
struct News {
    std::map<int, int> counts{{1, 1}};  // a new player has unread mail
};

}  // namespace Practice
