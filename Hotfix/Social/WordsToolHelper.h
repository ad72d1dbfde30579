#pragma once

#include <string>
#include <string_view>

namespace Hotfix {

// Filters texts that players write to each other.
class WordsToolHelper {
public:
    // Replaces each character of forbidden words (table illegal_words) with an asterisk. Words may overlap.
    static std::string Replace(std::string_view text);
    // Returns true if there is nothing but white space.
    static bool IsEmpty(std::string_view text);
};

}  // namespace Hotfix
