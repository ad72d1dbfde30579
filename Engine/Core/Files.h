#pragma once

#include <filesystem>
#include <string>
#include <string_view>

// Whole files at once. Failures throw std::system_error, which names the file.
namespace Engine {

std::string ReadFile(const std::filesystem::path& file);

// Afterwards the file holds these bytes; whatever goes wrong before leaves the old file as it was. Missing
// folders are made.
void ReplaceFile(const std::filesystem::path& file, std::string_view bytes,
                 std::filesystem::perms readers = std::filesystem::perms{0644});

// The same for one of many files, for each of which the disk would take its time: a power cut may damage it
// until FlushFiles has returned.
void ReplaceFileSoon(const std::filesystem::path& file, std::string_view bytes);
// Waits until all that was written lies on the disk of this folder.
void FlushFiles(const std::filesystem::path& folder);

}  // namespace Engine
