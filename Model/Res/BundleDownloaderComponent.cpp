#include "Model/Res/BundleDownloaderComponent.h"

#include "Engine/Core/Files.h"
#include "Engine/Core/Format.h"
#include "Model/Config/GlobalConfigComponent.h"
#include "Model/Config/LanguageConfigComponent.h"
#include "Model/Core/Log.h"
#include "Model/Core/TimerComponent.h"
#include "Model/Res/FileHelper.h"
#include "Model/Res/PathHelper.h"
#include "Model/UI/UIConfirmComponent.h"

namespace Model {
namespace {

std::string UrlOf(std::string_view contentFile) {
    return GlobalConfigComponent::Instance().GlobalProto().GetResUrl() + "StreamingAssets/" +
           std::string(contentFile);
}

// The first number of a version; a change of it means that the content needs another application.
std::string_view Major(std::string_view version) { return version.substr(0, version.find('.')); }

// What the device has of a file by now: the digest, or nothing.
std::string GetBundleMD5(const VersionConfig& builtIn, const std::string& bundleName) {
    const fs::path file = PathHelper::In(PathHelper::AppHotfixResPath(), bundleName);
    return fs::is_regular_file(file) ? MD5Helper::FileMD5(file) : builtIn.FileInfoDict.Get(bundleName).MD5;
}

void Store(const FileVersionInfo& file, const std::string& bytes) {
    if (static_cast<std::int64_t>(bytes.size()) != file.Size || MD5Helper::BytesMD5(bytes) != file.MD5) {
        throw std::runtime_error("the server sent other bytes than its version file lists");
    }
    Engine::ReplaceFile(PathHelper::In(PathHelper::AppHotfixResPath(), file.File), bytes);
}

}  // namespace

template <class Wanted>
void BundleDownloaderComponent::RemoveDownloads(const Wanted& isWanted) {
    for (const auto& entry : fs::directory_iterator(PathHelper::AppHotfixResPath())) {
        const std::string name = entry.path().filename();
        if (name == VersionHelper::VERSION_CODE_FILE || isWanted(entry, name)) continue;
        fs::remove_all(entry.path());
        changedFiles.push_back(name);
    }
}

void BundleDownloaderComponent::Awake() {
    bundles.clear();
    changedFiles.clear();
    TotalSize = downloadedSize = 0;
}

Engine::Task<std::string> BundleDownloaderComponent::FetchAsync(std::string url) {
    auto& request = ComponentFactory::Create<WebRequestAsync>();
    webRequest = &request;
    auto download = request.DownloadAsyncLoop(url);
    co_await download;
    std::string body = request.Request()->Body();
    request.Dispose();
    co_return body;
}

Engine::Task<bool> BundleDownloaderComponent::StartAsync() {
    auto fetchCode = FetchAsync(GlobalConfigComponent::Instance().GlobalProto().GetVersionCodeUrl());
    std::string remoteCode = co_await fetchCode;
    remoteCode.erase(remoteCode.find_last_not_of(" \t\r\n") + 1);
    const fs::path codeFile = PathHelper::AppHotfixResPath() / VersionHelper::VERSION_CODE_FILE;
    const std::string localCode = fs::exists(codeFile) ? Engine::ReadFile(codeFile) : "";
    const auto builtIn = JsonHelper::FromJson<VersionConfig>(
        Engine::ReadFile(PathHelper::AppResPath() / VersionHelper::VERSION_FILE));

    VersionHelper::Version = VersionHelper::GetVersionStr(std::max(
        {VersionHelper::GetVersionIntFromStr(remoteCode), VersionHelper::GetVersionIntFromStr(localCode),
         VersionHelper::GetVersionIntFromStr(builtIn.Version)}));
    if (!localCode.empty() && remoteCode != VersionHelper::DEBUG_VERSION) {
        if (localCode == remoteCode && remoteCode == builtIn.Version) co_return false;
        // Downloads of an older application don't count once the player has installed the newer one.
        if (Major(localCode) != Major(remoteCode) && Major(builtIn.Version) != Major(remoteCode)) {
            auto question = UIConfirmComponent::AskOrQuitAsync(
                LanguageConfigComponent::Instance().Get(LanguageKeyDefine::UPGRADE_NOTICE));
            co_await question;
            VersionHelper::GotoShop();
            co_return false;
        }
    }

    auto fetchVersion = FetchAsync(UrlOf(VersionHelper::VERSION_FILE));
    const std::string versionFile = co_await fetchVersion;
    const auto remote = JsonHelper::FromJson<VersionConfig>(versionFile);
    if (remote.TotalMD5 == builtIn.TotalMD5) {
        // What older updates have brought would hide what the application itself brought since.
        if (fs::exists(PathHelper::AppHotfixResPath())) RemoveDownloads([](auto&&...) { return false; });
        co_return false;
    }
    Queue(builtIn, remote);
    co_return !bundles.empty();
}

void BundleDownloaderComponent::Queue(const VersionConfig& builtIn, const VersionConfig& remote) {
    // Every name is looked at before the first file is touched.
    for (const FileVersionInfo& file : remote.FileInfoDict.Values()) {
        PathHelper::In(PathHelper::AppHotfixResPath(), file.File);
    }
    fs::create_directories(PathHelper::AppHotfixResPath());
    RemoveDownloads([&](const fs::directory_entry& entry, const std::string& name) {
        return entry.is_directory() || name == VersionHelper::VERSION_FILE ||
               remote.FileInfoDict.ContainsKey(name);
    });
    for (const FileVersionInfo& file : remote.FileInfoDict.Values()) {
        if (file.File == VersionHelper::VERSION_FILE || file.MD5 == GetBundleMD5(builtIn, file.File))
            continue;
        bundles.push_back(file);
        TotalSize += file.Size;
    }
}

Engine::Task<> BundleDownloaderComponent::FetchFileAsync(FileVersionInfo file) {
    while (true) {
        auto fetch = FetchAsync(UrlOf(file.File));
        const std::string bytes = co_await fetch;
        try {
            Store(file, bytes);
            co_return;
        } catch (const std::exception& e) {
            Log::Error(Engine::Format("download bundle error: {0}\n{1}", file.File, e.what()));
        }
        auto wait = TimerComponent::Instance().WaitAsync(1000);
        co_await wait;
    }
}

Engine::Task<> BundleDownloaderComponent::DownloadAsync() {
    while (!bundles.empty()) {
        const FileVersionInfo file = bundles.front();
        auto fetch = FetchFileAsync(file);
        co_await fetch;
        bundles.pop_front();
        changedFiles.push_back(file.File);
        downloadedSize += file.Size;
    }
    try {
        Engine::ReplaceFile(PathHelper::AppHotfixResPath() / VersionHelper::VERSION_CODE_FILE,
                            VersionHelper::Version);
    } catch (const std::exception& e) {
        Log::Error(e);  // the next start compares again
    }
}

int BundleDownloaderComponent::Progress() const {
    if (TotalSize == 0) return 0;
    const std::int64_t processed = downloadedSize + (webRequest ? webRequest->ByteDownloaded() : 0);
    return std::min(Engine::ToInt(static_cast<float>(processed) * 100.0f / static_cast<float>(TotalSize)),
                    100);
}

void BundleDownloaderComponent::Dispose() {
    if (IsDisposed()) return;
    Component::Dispose();
    if (auto* request = webRequest.Get()) request->Dispose();
}

}  // namespace Model
