#pragma once

#include <array>
#include <map>
#include <string>

namespace Practice {

struct Levels {
    int passed = 0;  // the last main level
};

struct Teams {
    static constexpr int Count = 7;
    static constexpr std::size_t Size = 5;
    std::map<int, std::array<std::string, Size>> heroes;  // of each team, by position
};

}  // namespace Practice
