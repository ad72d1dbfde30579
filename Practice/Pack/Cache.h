#pragma once

#include <filesystem>
#include <functional>
#include <set>
#include <string>
#include <string_view>

namespace Practice {

// Keeps what takes long to make, by everything that it is made from, so that a build makes again only what
// changed.
class Cache {
public:
    explicit Cache(std::filesystem::path folder) : folder(std::move(folder)) {}
    std::string Get(std::string_view recipe, const std::function<std::string()>& make);
    // Forgets what this build had no use for.
    void Tidy() const;

private:
    const std::filesystem::path folder;
    std::set<std::string> used;
};

}  // namespace Practice
