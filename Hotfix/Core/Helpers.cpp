/*
 * Shortens large numbers for display, parses whole numbers strictly and cleans the names of
 * clones, without any shared state.
 */
#include "Hotfix/Core/Helpers.h"

#include <charconv>

namespace Hotfix {

std::string NumHelper::GetNumStrWithKM(std::int64_t num) {
    if (num < 1'000'000) return std::to_string(num);
    std::size_t suffix = 0;
    // Divides at least once and stops after the pass that began below a billion; digits are cut
    // off, not rounded. 12,345,678,901 takes two passes and becomes 12345M.
    for (bool enough = false; !enough && suffix < 3; ++suffix) {
        enough = num < 1'000'000'000;
        num /= 1000;
    }
    return std::to_string(num) + std::string(StringDefine::KMB_ARRAY[suffix]);
}

int StringHelper::ToInt(std::string_view s) {
    if (s.empty()) return 0;
    constexpr std::string_view space = " \t\r\n";
    std::string_view digits = s;
    digits.remove_prefix(std::min(digits.find_first_not_of(space), digits.size()));
    digits = digits.substr(0, digits.find_last_not_of(space) + 1);
    // from_chars accepts a minus but no plus. "+-5" keeps its plus, so that it is refused below.
    if (digits.starts_with('+') && !digits.starts_with("+-")) digits.remove_prefix(1);
    int value = 0;
    const auto [end, error] = std::from_chars(digits.data(), digits.data() + digits.size(), value);
    // Also reached by text of white space alone, by trailing characters and by values outside the
    // range of int.
    if (error != std::errc{} || end != digits.data() + digits.size()) {
        throw std::invalid_argument("\"" + std::string(s) + "\" is not a whole number");
    }
    return value;
}

std::string StringHelper::RemoveParenthesesClone(std::string str) {
    constexpr std::string_view clone = "(Clone)";
    for (std::size_t at; (at = str.find(clone)) != std::string::npos;) str.erase(at, clone.size());
    return str;
}

}  // namespace Hotfix
