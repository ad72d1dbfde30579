#pragma once

#include "Engine/Async/Completion.h"
#include "Engine/Async/Task.h"
#include "Engine/Net/HttpRequest.h"
#include "Model/Core/HostLayer.h"

namespace Model {

// One HTTP request after another. Whoever creates it reads the answer from `Request` and disposes it; what
// waits for it then never resumes.
class WebRequestAsync : public Component {
public:
    using Headers = std::vector<Engine::HttpRequest::Header>;

    // GET: whether it succeeded. An error status is no success.
    Engine::Awaitable<bool> DownloadAsync(std::string url);
    // POST of the bytes as they are, with these headers in this order.
    Engine::Awaitable<bool> PostAsync(std::string url, std::string data, Headers header);
    // GET of something short until it succeeds, with a second between the attempts. The log has a line about
    // the first failure; `onFailure` hears of each.
    Engine::Task<> DownloadAsyncLoop(std::string url, std::function<void()> onFailure = {});

    // The last request, for its answer; none before the first one.
    const Engine::HttpRequest* Request() const { return request.get(); }
    float Progress() const { return request ? request->Progress() : 0; }
    std::int64_t ByteDownloaded() const { return request ? request->BytesReceived() : 0; }

    void Update();
    // What ends before the deadline needn't wait for the next frame.
    void UpdateUntil(std::chrono::steady_clock::time_point deadline);
    void Dispose() override;

private:
    template <class... Upload>
    Engine::Awaitable<bool> Start(std::string url, Upload... upload);

    std::unique_ptr<Engine::HttpRequest> request;
    Engine::Completion<bool> tcs;
    bool isStopped = true;
};

}  // namespace Model
