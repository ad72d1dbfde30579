/*
 * Checks a server's file list before it is acted on, and converts content versions between text
 * and a single integer. `FromServer` parses the JSON and returns it only once the required
 * entries, names, sizes and folders have passed; otherwise it throws. The integer gives each
 * version part a fixed range, so ordinary comparison orders versions and the conversion can be
 * reversed.
 */
#include "Model/Res/VersionConfig.h"

#include <charconv>

#include "Engine/Core/Format.h"
#include "Engine/Device/Device.h"
#include "Model/Config/GlobalConfigComponent.h"
#include "Model/Core/Log.h"
#include "Model/Net/AddressPolicy.h"
#include "Model/Res/AssetBundleHelper.h"
#include "Model/Res/FileHelper.h"
#include "Model/Res/PathHelper.h"

namespace Model {
namespace {

// Each part is 0 to 999,999. The largest version becomes 10^18 - 1, which still fits into 64 bits.
constexpr std::int64_t partSize = 1'000'000;
constexpr std::int64_t largestFile = std::int64_t{1} << 40;  // so that the total can't overflow

}  // namespace

VersionConfig VersionConfig::FromServer(const std::string& text) {
    const auto config = JsonHelper::FromJson<VersionConfig>(text);
    if (config.Version.empty() || config.TotalMD5.empty())
        throw std::runtime_error("Version or TotalMD5 is missing");
    for (const std::string_view needed : {AssetBundleHelper::MANIFEST, AssetBundleHelper::CONFIG}) {
        if (!config.FileInfoDict.ContainsKey(std::string(needed)))
            throw std::runtime_error("\"" + std::string(needed) +
                                     "\" is missing, without which the client can't start");
    }
    // Check all names before the first file is changed.
    for (const FileVersionInfo& file : config.FileInfoDict.Values()) {
        PathHelper::In(PathHelper::AppHotfixResPath(), file.File);
        if (file.Size < 0 || file.Size > largestFile)
            throw std::runtime_error("\"" + file.File + "\" has an invalid size");
        // Walks up the parents until none is left: "a/b/c.txt" checks "a/b", then "a". Neither may
        // also be an entry, because one path can't be both.
        for (auto folder = fs::path(file.File).parent_path(); !folder.empty();
             folder = folder.parent_path()) {
            if (config.FileInfoDict.ContainsKey(folder))
                throw std::runtime_error("\"" + folder.string() + "\" is both a file and a folder");
        }
    }
    return config;
}

std::int64_t VersionHelper::GetVersionIntFromStr(std::string_view versionCode) {
    if (versionCode.empty()) return 0;
    int parts[3];
    const char* at = versionCode.data();
    const char* const end = at + versionCode.size();
    for (int& part : parts) {
        const auto [next, error] = std::from_chars(at, end, part);
        const bool last = &part == &parts[2];
        if (error != std::errc{} || part < 0 || part >= partSize ||
            (last ? next != end : next == end || *next != '.')) {
            throw std::runtime_error(Engine::Format("\"{0}\" is not a version", versionCode));
        }
        at = next + 1;
    }
    // `partSize` makes this 64-bit arithmetic. 1.10.0 gives 1,000,010,000,000 and 1.9.9 gives
    // 1,000,009,000,009.
    return (parts[0] * partSize + parts[1]) * partSize + parts[2];
}

std::string VersionHelper::GetVersionStr(std::int64_t version) {
    // Splits the number again: 1,000,010,000,000 gives 1, 10 and 0. The 0 of an empty version
    // becomes "0.0.0".
    return Engine::Format("{0}.{1}.{2}", version / partSize / partSize, version / partSize % partSize,
                          version % partSize);
}

void VersionHelper::GotoShop() {
    const std::string& page = GlobalConfigComponent::Instance().GlobalProto().storeUrl;
    if (page.empty())
        return Log::Error("GlobalProto.txt has no storeUrl: can't open the page with the new application");
    if (const std::string refusal = RefusalReason(page); !refusal.empty())
        return Log::Error("GlobalProto.txt: the storeUrl " + page + " isn't opened: " + refusal);
    Engine::OpenWebPage(page);
}

}  // namespace Model
