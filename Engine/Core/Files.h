#pragma once

#include <filesystem>
#include <string>
#include <string_view>

// Reads and writes whole files. Errors throw std::system_error with the file's name.
namespace Engine {

std::string ReadFile(const std::filesystem::path& file);

// Replaces the file's content atomically: if anything fails, the old file is unchanged. Creates missing
// folders.
void ReplaceFile(const std::filesystem::path& file, std::string_view bytes,
                 std::filesystem::perms readers = std::filesystem::perms{0644});

// The same without waiting for the disk, for many files. A power cut may damage them until FlushFiles has
// returned.
void ReplaceFileSoon(const std::filesystem::path& file, std::string_view bytes);
// Flushes all written data to the disk that has this folder (syncfs).
void FlushFiles(const std::filesystem::path& folder);

}  // namespace Engine
