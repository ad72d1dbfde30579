#pragma once

#include <filesystem>
#include <string_view>

namespace Model {

// The folders of the content.
class PathHelper {
public:
    // Downloaded content. It takes precedence over the application's own. Empty if the application stores
    // nothing.
    static std::filesystem::path AppHotfixResPath();
    // The application's own content.
    static std::filesystem::path AppResPath();

    // Returns the path of a file in one of these folders. `name` may have subfolders. Throws
    // std::invalid_argument if it is invalid or leads out of the folder: names come from servers and tables.
    static std::filesystem::path In(const std::filesystem::path& folder, std::string_view name);
};

}  // namespace Model
