#pragma once

#include <filesystem>
#include <functional>
#include <optional>
#include <set>
#include <string>
#include <string_view>

namespace Practice {

// Stores results that take long to compute in a folder. The key is everything that a result is made from.
class Cache {
public:
    explicit Cache(std::filesystem::path folder) : folder(std::move(folder)) {}
    std::string Get(std::string_view recipe, const std::function<std::string()>& make);
    // Returns std::nullopt if there is no result yet. Doesn't count as a use.
    std::optional<std::string> Find(std::string_view recipe) const;
    // Removes the entries that weren't used since construction.
    void RemoveUnused() const;

private:
    const std::filesystem::path folder;
    std::set<std::string> used;
};

}  // namespace Practice
