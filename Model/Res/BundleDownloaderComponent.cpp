#include "Model/Res/BundleDownloaderComponent.h"

#include <thread>

#include "Engine/Core/Application.h"
#include "Engine/Core/BackgroundWork.h"
#include "Engine/Core/Files.h"
#include "Engine/Core/Format.h"
#include "Engine/Core/Log.h"
#include "Model/Config/GlobalConfigComponent.h"
#include "Model/Config/LanguageConfigComponent.h"
#include "Model/Core/Log.h"
#include "Model/Core/TimerComponent.h"
#include "Model/Res/AssetBundleHelper.h"
#include "Model/Res/FileHelper.h"
#include "Model/Res/PathHelper.h"
#include "Model/UI/UIConfirmComponent.h"

namespace Model {
namespace {

std::string UrlOf(std::string_view contentFile) {
    return GlobalConfigComponent::Instance().GlobalProto().GetResUrl() + "StreamingAssets/" +
           std::string(contentFile);
}

// Returns the first number of a version. If it differs, the content needs another application.
std::string_view Major(std::string_view version) { return version.substr(0, version.find('.')); }

// Returns the digest of the device's current copy of a file, or an empty string if there is none.
std::string GetBundleMD5(const VersionConfig& builtIn, const std::string& bundleName) {
    const fs::path file = PathHelper::In(PathHelper::AppHotfixResPath(), bundleName);
    return fs::is_regular_file(file) ? MD5Helper::FileMD5(file) : builtIn.FileInfoDict.Get(bundleName).MD5;
}

// Uses all cores: the content may have gigabytes, and the loading window is blocked.
std::vector<std::string> GetBundleMD5s(const VersionConfig& builtIn,
                                       const std::vector<FileVersionInfo>& files) {
    std::vector<std::string> digests(files.size());
    std::atomic<std::size_t> next = 0;
    const auto compute = [&] {
        for (std::size_t i = next++; i < files.size(); i = next++)
            digests[i] = GetBundleMD5(builtIn, files[i].File);
    };
    std::vector<std::future<void>> helpers(std::max(std::thread::hardware_concurrency(), 1u));
    for (auto& helper : helpers) helper = std::async(std::launch::async, compute);
    for (auto& helper : helpers) helper.get();
    return digests;
}

// Flushes files on another thread: the loading window must not stop while a busy disk writes them.
class Flush final : Engine::BackgroundWork {
public:
    explicit Flush(const fs::path& folder)
        : result(std::async(std::launch::async, Engine::FlushFiles, folder)) {}
    bool IsDone() { return CatchUp({}); }
    void Finish() { result.get(); }  // throws if it failed

private:
    bool CatchUp(Moment deadline) override {
        return result.wait_until(deadline) == std::future_status::ready;
    }
    std::future<void> result;
};

bool IsWhole(const FileVersionInfo& file, const std::string& bytes) {
    return static_cast<std::int64_t>(bytes.size()) == file.Size && MD5Helper::BytesMD5(bytes) == file.MD5;
}

void LogFailure(const FileVersionInfo& file, std::string_view reason) {
    Log::Error(Engine::Format("download bundle error: {0}\n{1}", file.File, reason));
}

std::string ReadCode(const std::string& body) {
    const std::string code = body.substr(0, body.find_last_not_of(" \t\r\n") + 1);
    VersionHelper::GetVersionIntFromStr(code);
    return code;
}

// Returns the version that the last update has stored. If it is missing, all files are checked.
std::string ReadLocalCode() {
    const fs::path file = PathHelper::AppHotfixResPath() / VersionHelper::VERSION_CODE_FILE;
    if (!fs::exists(file)) return "";
    try {
        std::string code = Engine::ReadFile(file);
        VersionHelper::GetVersionIntFromStr(code);
        return code;
    } catch (...) {
        Engine::LogCaught("The content's version can't be read. All files are checked");
    }
    std::error_code ignored;
    fs::remove_all(file, ignored);
    return "";
}

// Returns true if only the application's own content is used, and that is complete.
bool IsAsInstalled(const VersionConfig& builtIn) {
    return builtIn.FileInfoDict.ContainsKey(std::string(AssetBundleHelper::CONFIG)) &&
           std::ranges::all_of(fs::directory_iterator(PathHelper::AppHotfixResPath()), [](const auto& entry) {
               return entry.path().filename() == VersionHelper::VERSION_CODE_FILE;
           });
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

// Older content may have had a folder of this name, or a file where the new one has a folder.
void BundleDownloaderComponent::RemoveObstacles(const std::string& file) {
    const fs::path folder = PathHelper::AppHotfixResPath(), target = PathHelper::In(folder, file);
    for (fs::path path = target; path != folder; path = path.parent_path()) {
        const bool mustBeFolder = path != target;
        if (!fs::exists(path) || fs::is_directory(path) == mustBeFolder) continue;
        fs::remove_all(path);
        changedFiles.push_back(path.lexically_relative(folder));
    }
}

void BundleDownloaderComponent::Awake() { step = LanguageKeyDefine::CHECKING_RESOURCES; }

void BundleDownloaderComponent::Report(std::string_view textKey) {
    if (textKey == std::exchange(step, textKey)) return;
    if (onStep) onStep(textKey);
}

// Most files are small: with one per frame, the download would take hundreds of frames.
BundleDownloaderComponent::TimePoint BundleDownloaderComponent::EndOfTimeSlice() {
    constexpr std::chrono::milliseconds slice(15);  // of each frame; the loading window needs the rest
    const std::int64_t frame = Engine::Application::Current().clock.Frame();
    if (std::exchange(sliceFrame, frame) != frame) sliceEnd = std::chrono::steady_clock::now() + slice;
    return sliceEnd;
}

Engine::Task<std::string> BundleDownloaderComponent::FetchAsync(std::string url) {
    auto& request = ComponentFactory::Create<WebRequestAsync>();
    webRequest = &request;
    const std::string_view doing = step;
    auto download =
        request.DownloadAsyncLoop(url, [this] { Report(LanguageKeyDefine::CONTENT_UNREACHABLE); });
    request.UpdateUntil(EndOfTimeSlice());
    co_await download;
    Report(doing);
    std::string body = request.Request()->Body();
    request.Dispose();
    co_return body;
}

template <class T>
Engine::Task<T> BundleDownloaderComponent::FetchAsync(std::string url, T (*read)(const std::string& body)) {
    const std::string_view doing = step;
    for (bool isFirst = true;; isFirst = false) {
        const std::string body = co_await FetchAsync(url);
        std::optional<T> result;
        try {
            result = read(body);
        } catch (const std::exception& e) {
            if (isFirst) Log::Warning(url + " can't be used: " + e.what() + ". Retrying every second");
        }
        if (result) {
            Report(doing);
            co_return std::move(*result);
        }
        // Public networks may answer every request with their sign-in page.
        Report(LanguageKeyDefine::CONTENT_UNREADABLE);
        co_await TimerComponent::Instance().WaitAsync(1000);
    }
}

// Makes one attempt. Returns std::nullopt if it fails.
Engine::Task<std::optional<std::string>> BundleDownloaderComponent::TryAsync(std::string url) {
    auto& request = ComponentFactory::Create<WebRequestAsync>();
    webRequest = &request;
    auto download = request.DownloadAsync(std::move(url));
    request.UpdateUntil(EndOfTimeSlice());
    const bool hasAnswered = co_await download;
    std::optional<std::string> body;
    if (hasAnswered) {
        body = request.Request()->Body();
    } else {
        lastError = request.Request()->Error();
        Report(LanguageKeyDefine::CONTENT_UNREACHABLE);
    }
    request.Dispose();
    co_return body;
}

Engine::Task<std::optional<VersionConfig>> BundleDownloaderComponent::FindContentAsync() {
    const std::string_view doing = step;
    const bool isIncomplete = !bundles.empty();  // then the content on the device is incomplete
    for (bool isFirst = true;; isFirst = false) {
        // Repeat this, too: the version may have been removed from the server.
        const std::string remoteCode = co_await FetchAsync(
            GlobalConfigComponent::Instance().GlobalProto().GetVersionCodeUrl(), &ReadCode);
        const std::string localCode = ReadLocalCode();
        VersionHelper::Version = VersionHelper::GetVersionStr(std::max(
            {VersionHelper::GetVersionIntFromStr(remoteCode), VersionHelper::GetVersionIntFromStr(localCode),
             VersionHelper::GetVersionIntFromStr(builtIn.Version)}));
        if (!localCode.empty() && !remoteCode.empty() && remoteCode != VersionHelper::DEBUG_VERSION) {
            // Downloads are checked every time: they may have been damaged or deleted.
            if (localCode == remoteCode && remoteCode == builtIn.Version && !isIncomplete &&
                IsAsInstalled(builtIn)) {
                co_return std::nullopt;
            }
            // Ignore the version of old downloads if the player has installed the newer application.
            if (Major(localCode) != Major(remoteCode) && Major(builtIn.Version) != Major(remoteCode)) {
                co_await UIConfirmComponent::AskOrQuitAsync(
                    LanguageConfigComponent::Instance().Get(LanguageKeyDefine::UPGRADE_NOTICE));
                VersionHelper::GotoShop();
                if (!isIncomplete) co_return std::nullopt;
                continue;
            }
        }

        const std::string url = UrlOf(VersionHelper::VERSION_FILE);
        const std::optional<std::string> body = co_await TryAsync(url);
        std::optional<VersionConfig> list;
        try {
            if (body) list = VersionConfig::FromServer(*body);
        } catch (const std::exception& e) {
            lastError = e.what();
            Report(LanguageKeyDefine::CONTENT_UNREADABLE);
        }
        if (list) {
            Report(doing);
            co_return list;
        }
        if (isFirst) Log::Warning(url + " can't be used: " + lastError + ". Retrying every second");
        co_await TimerComponent::Instance().WaitAsync(1000);
    }
}

Engine::Task<bool> BundleDownloaderComponent::StartAsync() {
    builtIn = JsonHelper::FromJson<VersionConfig>(
        Engine::ReadFile(PathHelper::AppResPath() / VersionHelper::VERSION_FILE));
    const std::optional<VersionConfig> remote = co_await FindContentAsync();
    if (!remote) co_return false;
    if (remote->TotalMD5 == builtIn.TotalMD5) {
        // Downloads from older updates would hide the application's newer files.
        if (fs::exists(PathHelper::AppHotfixResPath())) RemoveDownloads([](auto&&...) { return false; });
        co_return false;
    }
    Queue(*remote);
    co_return !bundles.empty();
}

void BundleDownloaderComponent::Queue(const VersionConfig& remote) {
    fs::create_directories(PathHelper::AppHotfixResPath());
    RemoveDownloads([&](const fs::directory_entry& entry, const std::string& name) {
        return entry.is_directory() || name == VersionHelper::VERSION_FILE ||
               remote.FileInfoDict.ContainsKey(name);
    });
    const std::vector<FileVersionInfo>& files = remote.FileInfoDict.Values();
    for (const FileVersionInfo& file : files) RemoveObstacles(file.File);
    const std::vector<std::string> digests = GetBundleMD5s(builtIn, files);
    std::deque<FileVersionInfo> missing;
    for (std::size_t i = 0; i < files.size(); ++i) {
        if (files[i].File != VersionHelper::VERSION_FILE && files[i].MD5 != digests[i])
            missing.push_back(files[i]);
    }
    // Finished downloads still count as progress.
    fileCount += missing.size() - bundles.size();
    bundles = std::move(missing);
    TotalSize = downloadedSize;
    for (const FileVersionInfo& file : bundles) TotalSize += file.Size;
}

// If new content is published during a download, the list is replaced and old files are removed.
Engine::Task<bool> BundleDownloaderComponent::WasReplacedAsync(FileVersionInfo file) {
    const std::optional<VersionConfig> remote = co_await FindContentAsync();
    if (!remote || remote->FileInfoDict.Get(file.File).MD5 == file.MD5) co_return false;
    Queue(*remote);
    co_return true;
}

// Returns the file's bytes, or an empty string if the attempt fails.
Engine::Task<std::string> BundleDownloaderComponent::TryFileAsync(FileVersionInfo file) {
    const std::optional<std::string> bytes = co_await TryAsync(UrlOf(file.File));
    if (!bytes) {
        LogFailure(file, lastError);
    } else if (!IsWhole(file, *bytes)) {
        LogFailure(file, "the file differs from the server's version file");
        Report(LanguageKeyDefine::CONTENT_DAMAGED);
    }
    co_return bytes.value_or("");
}

Engine::Task<bool> BundleDownloaderComponent::FetchFileAsync(FileVersionInfo file) {
    // Exponential backoff: some failures last longer.
    constexpr std::int64_t FirstPause = 1000, LongestPause = 30'000;
    std::string bytes;
    for (std::int64_t pause = FirstPause;; pause = std::min(pause * 2, LongestPause)) {
        if (!IsWhole(file, bytes)) {
            bytes = co_await TryFileAsync(file);
        }
        if (IsWhole(file, bytes)) {
            try {
                Engine::ReplaceFileSoon(PathHelper::In(PathHelper::AppHotfixResPath(), file.File), bytes);
                Report(LanguageKeyDefine::DOWNLOAD_RESOURCES);
                co_return true;
            } catch (const std::exception& e) {
                LogFailure(file, e.what());
                Report(LanguageKeyDefine::CONTENT_NOT_STORED);
            }
        }
        co_await TimerComponent::Instance().WaitAsync(pause);
        if (IsWhole(file, bytes)) continue;
        const bool wasReplaced = co_await WasReplacedAsync(file);
        if (wasReplaced) co_return false;
    }
}

Engine::Task<> BundleDownloaderComponent::DownloadAsync() {
    Report(LanguageKeyDefine::DOWNLOAD_RESOURCES);
    while (!bundles.empty()) {
        const FileVersionInfo file = bundles.front();
        const bool isHere = co_await FetchFileAsync(file);
        if (!isHere) continue;
        bundles.pop_front();
        changedFiles.push_back(file.File);
        downloadedSize += file.Size;
    }
    Flush flush(PathHelper::AppHotfixResPath());
    while (!flush.IsDone()) co_await TimerComponent::Instance().WaitAsync(1);
    try {
        // The files must reach the disk before the version: a crash must not leave the new version without them.
        flush.Finish();
        Engine::ReplaceFile(PathHelper::AppHotfixResPath() / VersionHelper::VERSION_CODE_FILE,
                            VersionHelper::Version);
    } catch (const std::exception& e) {
        Log::Error(e);  // the next start compares all files again
    }
}

int BundleDownloaderComponent::Progress() const {
    if (TotalSize == 0) return 0;
    const std::int64_t processed = downloadedSize + (webRequest ? webRequest->ByteDownloaded() : 0);
    return std::min(Engine::ToInt(static_cast<float>(processed) * 100.0f / static_cast<float>(TotalSize)),
                    100);
}

int BundleDownloaderComponent::FileProgress() const {
    return fileCount == 0 ? 0 : static_cast<int>(100 * (fileCount - bundles.size()) / fileCount);
}

void BundleDownloaderComponent::Dispose() {
    if (IsDisposed()) return;
    Component::Dispose();
    if (auto* request = webRequest.Get()) request->Dispose();
}

}  // namespace Model
