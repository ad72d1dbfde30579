#pragma once

#include <filesystem>
#include <string>
#include <string_view>
#include <vector>

// Digests, compression and operations on whole folders. Errors throw exceptions.
namespace Model {

namespace fs = std::filesystem;

class MD5Helper {
public:
    // Returns 32 lower-case hexadecimal digits.
    static std::string FileMD5(const fs::path& filePath);
    static std::string BytesMD5(std::string_view bytes);
};

// For texts that are stored or sent. The game doesn't use it yet.
class ZipHelper {
public:
    // In zlib format, with the best compression.
    static std::string Compress(std::string_view content);
    // Throws std::runtime_error if the data is damaged or truncated.
    static std::string Decompress(std::string_view content);
};

class FileHelper {
public:
    // Appends a line.
    static void WriteToFile(const fs::path& filePath, std::string_view logStr);

    // Finds all files below the folder whose path has this ending. The folder's own files come first, then
    // those of each subfolder.
    static void GetAllFiles(std::vector<fs::path>& files, const fs::path& dir,
                            std::string_view endsFilter = "");
    static void CleanDirectory(const fs::path& dir);

    // Copy the content of a folder to another one, which must not be inside the first.
    static void CopyDirectory(const fs::path& srcDir, const fs::path& tgtDir);
    // Skips files whose full path (with "/") contains one of these strings.
    static void CopyDirectory(const fs::path& srcDir, const fs::path& tgtDir,
                              const std::vector<std::string>& ignoreList);
    // Copies only files with one of these names, and their ".manifest" files.
    static void CopyDir(const fs::path& srcDir, const fs::path& tgtDir,
                        const std::vector<std::string>& copyList);
    // Does nothing if the file doesn't exist.
    static void CopyFile(const fs::path& srcFile, const fs::path& tgtFile);
};

}  // namespace Model
