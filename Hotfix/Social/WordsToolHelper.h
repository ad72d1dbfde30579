#pragma once

#include <string>
#include <string_view>

namespace Hotfix {

// For what players write to others.
class WordsToolHelper {
public:
    // A star in the place of each letter of a forbidden word (`illegal_words`), also where these overlap.
    static std::string Replace(std::string_view text);
    // Whether there is nothing but white space.
    static bool IsEmpty(std::string_view text);
};

}  // namespace Hotfix
