/*
 * Gives the folders of downloaded and built-in content and joins file names to them, after
 * checking each name by its text alone, without access to the disk.
 */
#include "Model/Res/PathHelper.h"

#include "Engine/Core/Application.h"

namespace Model {
namespace {

bool IsFileBelow(std::string_view name) {
    // The length of 2 is necessary to include the zero byte, at which a plain string would end.
    if (name.empty() || name.starts_with('/') || name.ends_with('/') ||
        name.find_first_of(std::string_view("\\\0", 2)) != name.npos) {
        return false;
    }
    const std::filesystem::path path(name);
    return std::ranges::none_of(path, [](const auto& part) { return part == ".." || part == "."; });
}

}  // namespace

std::filesystem::path PathHelper::AppHotfixResPath() {
    // Without this case, an empty folder would become the relative path "Content" instead of
    // staying empty.
    const auto& data = Engine::Application::Current().options.dataFolder;
    return data.empty() ? data : data / "Content";
}

std::filesystem::path PathHelper::AppResPath() {
    return Engine::Application::Current().options.contentFolder;
}

std::filesystem::path PathHelper::In(const std::filesystem::path& folder, std::string_view name) {
    if (!IsFileBelow(name)) {
        throw std::invalid_argument("invalid file name \"" + std::string(name) + "\"");
    }
    return folder / name;
}

}  // namespace Model
