#pragma once

#include <filesystem>
#include <string_view>

namespace Model {

// Where content lies on this device.
class PathHelper {
public:
    // What updates have brought: it comes before the application's own content. Empty in an application that
    // keeps nothing.
    static std::filesystem::path AppHotfixResPath();
    // What came with the application.
    static std::filesystem::path AppResPath();

    // A file of one of these folders by its name, which may hold "/" for folders within. Names come from
    // servers and tables: one that could lead out of the folder throws std::invalid_argument.
    static std::filesystem::path In(const std::filesystem::path& folder, std::string_view name);
};

}  // namespace Model
