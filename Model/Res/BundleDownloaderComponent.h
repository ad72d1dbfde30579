#pragma once

#include <deque>

#include "Model/Net/WebRequestAsync.h"
#include "Model/Res/VersionConfig.h"

namespace Model {

// Brings the device's content up to that of the server. It stands on the host's scene while it works; the
// loading window reads its progress there.
class BundleDownloaderComponent : public Component {
public:
    void Awake();
    // Decides what is to be done; whether anything has to be downloaded. Throws where the application's own
    // version file is damaged. What a server answers counts only once it has been understood: until then it
    // is asked again.
    Engine::Task<bool> StartAsync();
    // Never ends before everything is there: failures are logged and tried again.
    Engine::Task<> DownloadAsync();

    // What was downloaded or removed so far.
    const std::vector<std::string>& ChangedFiles() const { return changedFiles; }
    int Progress() const;      // in per cent of all bytes
    int FileProgress() const;  // in per cent of all files
    // Hears what it is doing, or what keeps it from that, as the name of a start-up text.
    std::function<void(std::string_view textKey)> onStep;
    void Dispose() override;

private:
    using Moment = std::chrono::steady_clock::time_point;
    Moment EndOfShare();
    // Until the server has answered.
    Engine::Task<std::string> FetchAsync(std::string url);
    // Until `read` makes sense of it, too.
    template <class T>
    Engine::Task<T> FetchAsync(std::string url, T (*read)(const std::string& body));
    // The server's list of its newest content, however often that changes meanwhile. None where nothing has
    // to be fetched, or not by this application.
    Engine::Task<std::optional<VersionConfig>> FindContentAsync();
    Engine::Task<std::optional<std::string>> TryAsync(std::string url);
    Engine::Task<std::string> TryFileAsync(FileVersionInfo file);
    // False when the server's content has been replaced meanwhile, and the queue with it.
    Engine::Task<bool> FetchFileAsync(FileVersionInfo file);
    Engine::Task<bool> WasReplacedAsync(FileVersionInfo file);
    void Say(std::string_view textKey);
    void Queue(const VersionConfig& remote);
    template <class Wanted>
    void RemoveDownloads(const Wanted& isWanted);
    void RemoveObstacles(const std::string& file);

    VersionConfig builtIn;                // what came with the application
    std::deque<FileVersionInfo> bundles;  // still to come
    std::vector<std::string> changedFiles;
    std::string_view step;  // the last that was said
    std::string problem;    // why the last attempt failed
    std::size_t fileCount = 0;
    std::int64_t TotalSize = 0;
    std::int64_t downloadedSize = 0;
    Ref<WebRequestAsync> webRequest;
    std::int64_t shareFrame = -1;
    Moment shareEnd;
};

}  // namespace Model
