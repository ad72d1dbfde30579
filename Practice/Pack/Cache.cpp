/*
 * Keeps each result in a file named by the MD5 of its recipe, so a changed recipe gets a new file.
 * Get notes the keys it is asked for, and RemoveUnused deletes the files with other names, so it
 * has to run after the last Get.
 */
#include "Practice/Pack/Cache.h"

#include "Engine/Core/Files.h"
#include "Model/Res/FileHelper.h"

namespace Practice {

std::optional<std::string> Cache::Find(std::string_view recipe) const {
    const std::filesystem::path file = folder / Model::MD5Helper::BytesMD5(recipe);
    if (!std::filesystem::exists(file)) return std::nullopt;
    return Engine::ReadFile(file);
}

std::string Cache::Get(std::string_view recipe, const std::function<std::string()>& make) {
    const std::string key = Model::MD5Helper::BytesMD5(recipe);
    const std::filesystem::path file = folder / key;
    used.insert(key);
    if (std::filesystem::exists(file)) return Engine::ReadFile(file);
    std::string made = make();
    // Reached only if `make` didn't throw, so a failed attempt leaves no entry.
    Engine::ReplaceFile(file, made);
    return made;
}

void Cache::RemoveUnused() const {
    if (!std::filesystem::exists(folder)) return;
    for (const auto& entry : std::filesystem::directory_iterator(folder)) {
        if (!used.contains(entry.path().filename())) std::filesystem::remove(entry.path());
    }
}

}  // namespace Practice
