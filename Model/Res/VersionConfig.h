#pragma once

#include "Model/Core/JsonHelper.h"

namespace Model {

// An entry of "Version.txt".
struct FileVersionInfo {
    std::string File;  // its path in the content folder
    std::string MD5;
    std::int64_t Size = 0;
    using json = JsonFields<&FileVersionInfo::File, &FileVersionInfo::MD5, &FileVersionInfo::Size>;
};

// "Version.txt": the files of a version of the content. Equal `TotalMD5` means equal content.
struct VersionConfig {
    std::string Version;  // a.b.c
    std::string TotalMD5;
    std::int64_t TotalSize = 0;
    ListMap<std::string, FileVersionInfo> FileInfoDict;  // by name, in download order
    using json = JsonFields<&VersionConfig::Version, &VersionConfig::TotalMD5, &VersionConfig::TotalSize,
                            &VersionConfig::FileInfoDict>;

    // Reads and validates a server's response. Throws std::runtime_error with the reason if it is something
    // else: some servers send error pages with status 200.
    static VersionConfig FromServer(const std::string& text);
};

class VersionHelper {
public:
    static constexpr std::string_view VERSION_FILE = "Version.txt";
    static constexpr std::string_view VERSION_CODE_FILE = "VersionCode.txt";
    static constexpr std::string_view DEBUG_VERSION = "0.0.0";  // always compare all files

    // The current version of the content. Set by the update.
    inline static std::string Version{DEBUG_VERSION};

    // Later versions are greater: 1.10.0 comes after 1.9.9. Returns 0 for an empty string. Throws
    // std::runtime_error if the string is invalid.
    static std::int64_t GetVersionIntFromStr(std::string_view versionCode);
    static std::string GetVersionStr(std::int64_t version);

    // Opens the page where players get a newer application.
    static void GotoShop();
};

}  // namespace Model
