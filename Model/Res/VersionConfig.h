#pragma once

#include "Model/Core/JsonHelper.h"

namespace Model {

// A file of the content, as "Version.txt" lists it.
struct FileVersionInfo {
    std::string File;  // its name below the content's folder
    std::string MD5;
    std::int64_t Size = 0;
    using json = JsonFields<&FileVersionInfo::File, &FileVersionInfo::MD5, &FileVersionInfo::Size>;
};

// "Version.txt": what a version of the content consists of. Equal `TotalMD5` means equal content.
struct VersionConfig {
    std::string Version;  // a.b.c
    std::string TotalMD5;
    std::int64_t TotalSize = 0;
    ListMap<std::string, FileVersionInfo> FileInfoDict;  // by name, in the order of the download
    using json = JsonFields<&VersionConfig::Version, &VersionConfig::TotalMD5, &VersionConfig::TotalSize,
                            &VersionConfig::FileInfoDict>;

    // What a server sends, once it is known for such a list: some answer with something else, and say that
    // all is well. Throws std::runtime_error with what is wrong.
    static VersionConfig FromServer(const std::string& text);
};

class VersionHelper {
public:
    static constexpr std::string_view VERSION_FILE = "Version.txt";
    static constexpr std::string_view VERSION_CODE_FILE = "VersionCode.txt";
    static constexpr std::string_view DEBUG_VERSION =
        "0.0.0";  // a server that says so is always compared with

    // The content's version, chosen by the update.
    inline static std::string Version{DEBUG_VERSION};

    // Later versions are larger: 1.10.0 comes after 1.9.9. An empty code is 0; throws std::runtime_error
    // where it is none.
    static std::int64_t GetVersionIntFromStr(std::string_view versionCode);
    static std::string GetVersionStr(std::int64_t version);

    // Where the player gets a newer application.
    static void GotoShop();
};

}  // namespace Model
