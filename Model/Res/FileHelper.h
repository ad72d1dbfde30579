#pragma once

#include <filesystem>
#include <string>
#include <string_view>
#include <vector>

// Digests, compression and work with whole folders. Failures are exceptions.
namespace Model {

namespace fs = std::filesystem;

class MD5Helper {
public:
    // 32 lower-case hexadecimal digits.
    static std::string FileMD5(const fs::path& filePath);
    static std::string BytesMD5(std::string_view bytes);
};

// For texts that are kept or sent small. The game has none today.
class ZipHelper {
public:
    // In the zlib format, as small as it gets.
    static std::string Compress(std::string_view content);
    // Throws std::runtime_error where the bytes are damaged or cut off.
    static std::string Decompress(std::string_view content);
};

class FileHelper {
public:
    // Adds a line.
    static void WriteToFile(const fs::path& filePath, std::string_view logStr);

    // Every file below the folder whose path ends so: first the folder's own, then those of each folder in
    // it.
    static void GetAllFiles(std::vector<fs::path>& files, const fs::path& dir,
                            std::string_view endsFilter = "");
    static void CleanDirectory(const fs::path& dir);

    // These copy what a folder holds into another one, which may not lie within the first.
    static void CopyDirectory(const fs::path& srcDir, const fs::path& tgtDir);
    // All but the files whose full path, written with "/", holds one of these texts.
    static void CopyDirectory(const fs::path& srcDir, const fs::path& tgtDir,
                              const std::vector<std::string>& ignoreList);
    // Only the files with one of these names, and their ".manifest".
    static void CopyDir(const fs::path& srcDir, const fs::path& tgtDir,
                        const std::vector<std::string>& copyList);
    // Does nothing where there is no such file.
    static void CopyFile(const fs::path& srcFile, const fs::path& tgtFile);
};

}  // namespace Model
