#pragma once

#include <deque>

#include "Model/Net/WebRequestAsync.h"
#include "Model/Res/VersionConfig.h"

namespace Model {

// Updates the device's content to that of the server. It is on the host's scene while it works, where the
// loading window reads its progress.
class BundleDownloaderComponent : public Component {
public:
    void Awake();
    // Finds out what to download, and returns true if there is anything. Repeats requests until the response
    // is valid. Throws an exception if the application's own version file is damaged.
    Engine::Task<bool> StartAsync();
    // Returns when everything was downloaded. Failures are logged and retried.
    Engine::Task<> DownloadAsync();

    // All files that were downloaded or removed so far.
    const std::vector<std::string>& ChangedFiles() const { return changedFiles; }
    int Progress() const;      // percentage of all bytes
    int FileProgress() const;  // percentage of all files
    // Called when the current step changes, or something prevents it, with the key of a start-up text.
    std::function<void(std::string_view textKey)> onStep;
    void Dispose() override;

private:
    using TimePoint = std::chrono::steady_clock::time_point;
    TimePoint EndOfTimeSlice();
    // Repeats the request until the server responds.
    Engine::Task<std::string> FetchAsync(std::string url);
    // Also repeats it while `read` throws an exception.
    template <class T>
    Engine::Task<T> FetchAsync(std::string url, T (*read)(const std::string& body));
    // Returns the server's newest list of files, even if it is replaced in the meantime. Returns std::nullopt
    // if nothing must be downloaded, or if the content needs a newer application.
    Engine::Task<std::optional<VersionConfig>> FindContentAsync();
    Engine::Task<std::optional<std::string>> TryAsync(std::string url);
    Engine::Task<std::string> TryFileAsync(FileVersionInfo file);
    // Returns false if the server's content was replaced. Then the queue was replaced, too.
    Engine::Task<bool> FetchFileAsync(FileVersionInfo file);
    Engine::Task<bool> WasReplacedAsync(FileVersionInfo file);
    void Report(std::string_view textKey);
    void Queue(const VersionConfig& remote);
    template <class Wanted>
    void RemoveDownloads(const Wanted& isWanted);
    void RemoveObstacles(const std::string& file);

    VersionConfig builtIn;                // the application's own content
    std::deque<FileVersionInfo> bundles;  // still to be downloaded
    std::vector<std::string> changedFiles;
    std::string_view step;  // the last reported one
    std::string lastError;  // why the last attempt failed
    std::size_t fileCount = 0;
    std::int64_t TotalSize = 0;
    std::int64_t downloadedSize = 0;
    Ref<WebRequestAsync> webRequest;
    std::int64_t sliceFrame = -1;
    TimePoint sliceEnd;
};

}  // namespace Model
