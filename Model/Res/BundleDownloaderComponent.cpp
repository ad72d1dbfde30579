#include "Model/Res/BundleDownloaderComponent.h"

#include <thread>

#include "Engine/Core/Application.h"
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

// The first number of a version; a change of it means that the content needs another application.
std::string_view Major(std::string_view version) { return version.substr(0, version.find('.')); }

// What the device has of a file by now: the digest, or nothing.
std::string GetBundleMD5(const VersionConfig& builtIn, const std::string& bundleName) {
    const fs::path file = PathHelper::In(PathHelper::AppHotfixResPath(), bundleName);
    return fs::is_regular_file(file) ? MD5Helper::FileMD5(file) : builtIn.FileInfoDict.Get(bundleName).MD5;
}

// Each core takes its share: a publisher's content may be gigabytes, and the loading window stands still.
std::vector<std::string> GetBundleMD5s(const VersionConfig& builtIn,
                                       const std::vector<FileVersionInfo>& files) {
    std::vector<std::string> digests(files.size());
    std::atomic<std::size_t> next = 0;
    const auto takeShare = [&] {
        for (std::size_t i = next++; i < files.size(); i = next++)
            digests[i] = GetBundleMD5(builtIn, files[i].File);
    };
    std::vector<std::future<void>> helpers(std::max(std::thread::hardware_concurrency(), 1u));
    for (auto& helper : helpers) helper = std::async(std::launch::async, takeShare);
    for (auto& helper : helpers) helper.get();
    return digests;
}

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

// What the last update has written. Without it every file is compared, which mends what is damaged beside it.
std::string ReadLocalCode() {
    const fs::path file = PathHelper::AppHotfixResPath() / VersionHelper::VERSION_CODE_FILE;
    if (!fs::exists(file)) return "";
    try {
        std::string code = Engine::ReadFile(file);
        VersionHelper::GetVersionIntFromStr(code);
        return code;
    } catch (...) {
        Engine::LogCaught("The content's version can't be read, and all of it is checked");
    }
    std::error_code ignored;
    fs::remove_all(file, ignored);
    return "";
}

// Whether the client plays with nothing but what the application brought. Most bring a few windows only.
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

void BundleDownloaderComponent::Say(std::string_view textKey) {
    if (textKey == std::exchange(step, textKey)) return;
    if (onStep) onStep(textKey);
}

// Most files are small: one a frame would keep the player waiting for hundreds of frames, whatever his line.
BundleDownloaderComponent::Moment BundleDownloaderComponent::EndOfShare() {
    constexpr std::chrono::milliseconds share(15);  // of each frame; the rest keeps the loading window alive
    const std::int64_t frame = Engine::Application::Current().clock.Frame();
    if (std::exchange(shareFrame, frame) != frame) shareEnd = std::chrono::steady_clock::now() + share;
    return shareEnd;
}

Engine::Task<std::string> BundleDownloaderComponent::FetchAsync(std::string url) {
    auto& request = ComponentFactory::Create<WebRequestAsync>();
    webRequest = &request;
    const std::string_view doing = step;
    auto download = request.DownloadAsyncLoop(url, [this] { Say(LanguageKeyDefine::CONTENT_UNREACHABLE); });
    request.UpdateUntil(EndOfShare());
    co_await download;
    Say(doing);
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
            if (isFirst)
                Log::Warning(url + " can't be used: " + e.what() + ". It is fetched again every second");
        }
        if (result) {
            Say(doing);
            co_return std::move(*result);
        }
        // A network that wants its guests to sign in first answers everything with its own page.
        Say(LanguageKeyDefine::CONTENT_UNREADABLE);
        co_await TimerComponent::Instance().WaitAsync(1000);
    }
}

// One attempt; none when it failed.
Engine::Task<std::optional<std::string>> BundleDownloaderComponent::TryAsync(std::string url) {
    auto& request = ComponentFactory::Create<WebRequestAsync>();
    webRequest = &request;
    auto download = request.DownloadAsync(std::move(url));
    request.UpdateUntil(EndOfShare());
    const bool hasAnswered = co_await download;
    std::optional<std::string> body;
    if (hasAnswered) {
        body = request.Request()->Body();
    } else {
        problem = request.Request()->Error();
        Say(LanguageKeyDefine::CONTENT_UNREACHABLE);
    }
    request.Dispose();
    co_return body;
}

Engine::Task<std::optional<VersionConfig>> BundleDownloaderComponent::FindContentAsync() {
    const std::string_view doing = step;
    const bool isUnderWay = !bundles.empty();  // then there is nothing whole to go on with
    for (bool isFirst = true;; isFirst = false) {
        // Each time anew: a version whose list can't be had may be gone for good.
        const std::string remoteCode = co_await FetchAsync(
            GlobalConfigComponent::Instance().GlobalProto().GetVersionCodeUrl(), &ReadCode);
        const std::string localCode = ReadLocalCode();
        VersionHelper::Version = VersionHelper::GetVersionStr(std::max(
            {VersionHelper::GetVersionIntFromStr(remoteCode), VersionHelper::GetVersionIntFromStr(localCode),
             VersionHelper::GetVersionIntFromStr(builtIn.Version)}));
        if (!localCode.empty() && !remoteCode.empty() && remoteCode != VersionHelper::DEBUG_VERSION) {
            // Downloads are looked at each time: they may have been damaged since, or cleaned away.
            if (localCode == remoteCode && remoteCode == builtIn.Version && !isUnderWay &&
                IsAsInstalled(builtIn)) {
                co_return std::nullopt;
            }
            // Downloads of an older application don't count once the player has installed the newer one.
            if (Major(localCode) != Major(remoteCode) && Major(builtIn.Version) != Major(remoteCode)) {
                co_await UIConfirmComponent::AskOrQuitAsync(
                    LanguageConfigComponent::Instance().Get(LanguageKeyDefine::UPGRADE_NOTICE));
                VersionHelper::GotoShop();
                if (!isUnderWay) co_return std::nullopt;
                continue;
            }
        }

        const std::string url = UrlOf(VersionHelper::VERSION_FILE);
        const std::optional<std::string> body = co_await TryAsync(url);
        std::optional<VersionConfig> list;
        try {
            if (body) list = VersionConfig::FromServer(*body);
        } catch (const std::exception& e) {
            problem = e.what();
            Say(LanguageKeyDefine::CONTENT_UNREADABLE);
        }
        if (list) {
            Say(doing);
            co_return list;
        }
        if (isFirst) Log::Warning(url + " can't be used: " + problem + ". It is looked for every second");
        co_await TimerComponent::Instance().WaitAsync(1000);
    }
}

Engine::Task<bool> BundleDownloaderComponent::StartAsync() {
    builtIn = JsonHelper::FromJson<VersionConfig>(
        Engine::ReadFile(PathHelper::AppResPath() / VersionHelper::VERSION_FILE));
    const std::optional<VersionConfig> remote = co_await FindContentAsync();
    if (!remote) co_return false;
    if (remote->TotalMD5 == builtIn.TotalMD5) {
        // What older updates have brought would hide what the application itself brought since.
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
    // What has come before still counts as progress.
    fileCount += missing.size() - bundles.size();
    bundles = std::move(missing);
    TotalSize = downloadedSize;
    for (const FileVersionInfo& file : bundles) TotalSize += file.Size;
}

// Whoever publishes new content in the middle of a download replaces its list, too, and takes old files away.
Engine::Task<bool> BundleDownloaderComponent::WasReplacedAsync(FileVersionInfo file) {
    const std::optional<VersionConfig> remote = co_await FindContentAsync();
    if (!remote || remote->FileInfoDict.Get(file.File).MD5 == file.MD5) co_return false;
    Queue(*remote);
    co_return true;
}

// The bytes, or none after an attempt that failed.
Engine::Task<std::string> BundleDownloaderComponent::TryFileAsync(FileVersionInfo file) {
    const std::optional<std::string> bytes = co_await TryAsync(UrlOf(file.File));
    if (!bytes) {
        LogFailure(file, problem);
    } else if (!IsWhole(file, *bytes)) {
        LogFailure(file, "the server sent other bytes than its version file lists");
        Say(LanguageKeyDefine::CONTENT_DAMAGED);
    }
    co_return bytes.value_or("");
}

Engine::Task<bool> BundleDownloaderComponent::FetchFileAsync(FileVersionInfo file) {
    // Each failure makes the next pause longer: what isn't over in a moment may take a while.
    constexpr std::int64_t FirstPause = 1000, LongestPause = 30'000;
    std::string bytes;
    for (std::int64_t pause = FirstPause;; pause = std::min(pause * 2, LongestPause)) {
        if (!IsWhole(file, bytes)) {
            bytes = co_await TryFileAsync(file);
        }
        if (IsWhole(file, bytes)) {
            try {
                Engine::ReplaceFileSoon(PathHelper::In(PathHelper::AppHotfixResPath(), file.File), bytes);
                Say(LanguageKeyDefine::DOWNLOAD_RESOURCES);
                co_return true;
            } catch (const std::exception& e) {
                LogFailure(file, e.what());
                Say(LanguageKeyDefine::CONTENT_NOT_STORED);
            }
        }
        co_await TimerComponent::Instance().WaitAsync(pause);
        if (IsWhole(file, bytes)) continue;
        const bool wasReplaced = co_await WasReplacedAsync(file);
        if (wasReplaced) co_return false;
    }
}

Engine::Task<> BundleDownloaderComponent::DownloadAsync() {
    Say(LanguageKeyDefine::DOWNLOAD_RESOURCES);
    while (!bundles.empty()) {
        const FileVersionInfo file = bundles.front();
        const bool isHere = co_await FetchFileAsync(file);
        if (!isHere) continue;
        bundles.pop_front();
        changedFiles.push_back(file.File);
        downloadedSize += file.Size;
    }
    try {
        // With the code, later starts may believe that the files are whole.
        Engine::FlushFiles(PathHelper::AppHotfixResPath());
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

int BundleDownloaderComponent::FileProgress() const {
    return fileCount == 0 ? 0 : static_cast<int>(100 * (fileCount - bundles.size()) / fileCount);
}

void BundleDownloaderComponent::Dispose() {
    if (IsDisposed()) return;
    Component::Dispose();
    if (auto* request = webRequest.Get()) request->Dispose();
}

}  // namespace Model
