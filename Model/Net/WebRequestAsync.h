#pragma once

#include "Engine/Async/Completion.h"
#include "Engine/Async/Task.h"
#include "Engine/Net/HttpRequest.h"
#include "Model/Core/HostLayer.h"

namespace Model {

// Sends HTTP requests, one at a time. Its creator reads the response from `Request` and disposes it.
// Coroutines that are still waiting for it then never resume.
class WebRequestAsync : public Component {
public:
    using Headers = std::vector<Engine::HttpRequest::Header>;

    // Sends a GET request. Returns false after an error, including HTTP error statuses.
    Engine::Awaitable<bool> DownloadAsync(std::string url);
    // Sends a POST request with exactly these bytes and headers.
    Engine::Awaitable<bool> PostAsync(std::string url, std::string data, Headers header);
    // Repeats a GET request for a short response every second, until it succeeds. Logs the first failure, and
    // calls `onFailure` after each.
    Engine::Task<> DownloadAsyncLoop(std::string url, std::function<void()> onFailure = {});

    // The last request, which also has the response. Null before the first one.
    const Engine::HttpRequest* Request() const { return request.get(); }
    float Progress() const { return request ? request->Progress() : 0; }
    std::int64_t ByteDownloaded() const { return request ? request->BytesReceived() : 0; }

    void Update();
    // Waits for the request until the deadline, so that its coroutine needn't wait for the next frame.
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
