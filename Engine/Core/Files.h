#pragma once

#include <filesystem>
#include <functional>
#include <string>
#include <string_view>

// Reads and writes whole files. Errors throw std::system_error with the file's name.
namespace Engine {

std::string ReadFile(const std::filesystem::path& file);
// Calls `take` with one piece of the file after the other. For files that may be too large for the memory.
void ReadPieces(const std::filesystem::path& file, const std::function<void(std::string_view)>& take);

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
