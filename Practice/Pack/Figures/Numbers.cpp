/*
 * Reads numbers, points, flags and tables from the text of XML attributes, and interpolates
 * between the rows of a table. The readers build on Numbers, which splits at white space and
 * throws ContentError for a word that isn't entirely a number. Missing attributes give the
 * caller's default, while ones with the wrong count of numbers throw.
 */
#include "Practice/Pack/Figures/Numbers.h"

#include "Practice/Pack/Content.h"

namespace Practice {

// Empty or blank text gives an empty list, so callers check the count themselves.
std::vector<float> Numbers(std::string_view text) {
    std::vector<float> numbers;
    while (true) {
        text.remove_prefix(std::min(text.find_first_not_of(" \n\t"), text.size()));
        if (text.empty()) return numbers;
        const std::string word(text.substr(0, text.find_first_of(" \n\t")));
        text.remove_prefix(word.size());
        const char* begin = word.data();
        // from_chars doesn't accept a leading plus.
        if (*begin == '+') ++begin;
        const auto [end, error] = std::from_chars(begin, word.data() + word.size(), numbers.emplace_back());
        // The whole word must be used up, so "5m" is refused, as is a number out of range.
        if (error != std::errc() || end != word.data() + word.size())
            throw ContentError("'" + word + "' isn't a number");
    }
}

// Blank rows are skipped, so a separator at the end does no harm. At least two rows of equal
// length are guaranteed, which Interpolate needs.
std::vector<std::vector<float>> Rows(std::string_view text, char between) {
    std::vector<std::vector<float>> rows;
    while (!text.empty()) {
        const auto end = std::min(text.find(between), text.size());
        if (auto row = Numbers(text.substr(0, end)); !row.empty()) rows.push_back(std::move(row));
        text.remove_prefix(std::min(end + 1, text.size()));
    }
    for (const auto& row : rows) {
        if (row.size() != rows.front().size()) throw ContentError("the rows have different lengths");
    }
    if (rows.size() < 2) throw ContentError("at least two rows are needed");
    return rows;
}

float Number(const pugi::xml_node& node, const char* name, float otherwise) {
    const auto attribute = node.attribute(name);
    if (!attribute) return otherwise;
    const auto numbers = Numbers(attribute.value());
    if (numbers.size() != 1) throw ContentError(std::string(name) + " takes one number");
    return numbers.front();
}

Vector3 Point(const pugi::xml_node& node, const char* name, Vector3 otherwise) {
    const auto attribute = node.attribute(name);
    if (!attribute) return otherwise;
    const auto numbers = Numbers(attribute.value());
    // One number stands for all three axes.
    if (numbers.size() == 1) return {numbers[0], numbers[0], numbers[0]};
    if (numbers.size() != 3) throw ContentError(std::string(name) + " takes three numbers");
    return {numbers[0], numbers[1], numbers[2]};
}

Quaternion Rotation(const pugi::xml_node& node) { return Quaternion::FromEuler(Point(node, "turn")); }

// Only "yes" counts; "true", "1" or a missing attribute give false.
bool Flag(const pugi::xml_node& node, const char* name) {
    return std::string_view(node.attribute(name).value()) == "yes";
}

// Runs a smooth curve through evenly spaced rows, with t = 0 at the first and t = 1 at the last.
std::vector<float> Interpolate(const std::vector<std::vector<float>>& rows, float t) {
    const float position = std::clamp(t, 0.0f, 1.0f) * static_cast<float>(rows.size() - 1);
    // Keeps a row after `from`: with three rows, t = 1 gives position 2, from 1 and u = 1, which
    // ends exactly on the last row.
    const auto from = std::min(static_cast<std::size_t>(position), rows.size() - 2);
    const float u = position - static_cast<float>(from);
    std::vector<float> result;
    for (std::size_t i = 0; i < rows.front().size(); ++i) {
        const float b = rows[from][i], c = rows[from + 1][i];
        // Beyond the ends a neighbour is made up by continuing straight on. With just the rows 0
        // and 10 these are -10 and 20, and t = 0.5 gives 5, a straight line.
        const float a = from > 0 ? rows[from - 1][i] : 2 * b - c;
        const float d = from + 2 < rows.size() ? rows[from + 2][i] : 2 * c - b;
        result.push_back(b +
                         0.5f * u * (c - a + u * (2 * a - 5 * b + 4 * c - d + u * (3 * (b - c) + d - a))));
    }
    return result;
}

}  // namespace Practice
