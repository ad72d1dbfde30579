/*
 * Wraps an HTTP request so that coroutines can await its outcome. Start creates the request and
 * returns an awaitable on `tcs`; Update must be called until the request is done, as it alone sets
 * the result. DownloadAsyncLoop builds its retries on the same path.
 */
#include "Model/Net/WebRequestAsync.h"

#include "Model/Core/Log.h"
#include "Model/Core/TimerComponent.h"
#include "Model/Net/AddressPolicy.h"

namespace Model {
namespace {

// For responses that aren't files.
constexpr Engine::HttpLimits ShortAnswer{.bodyBytes = 16 << 20};

std::string WithoutSpaces(std::string url) {
    // The search can resume at the same position, since "%20" has no space: "a b" becomes "a%20b".
    for (std::size_t at = 0; (at = url.find(' ', at)) != std::string::npos;) url.replace(at, 1, "%20");
    return url;
}

}  // namespace

Engine::Awaitable<bool> WebRequestAsync::DownloadAsync(std::string url) {
    return Start(WithoutSpaces(std::move(url)));
}

Engine::Awaitable<bool> WebRequestAsync::PostAsync(std::string url, std::string data, Headers header) {
    return Start(WithoutSpaces(std::move(url)), std::move(data), std::move(header), ShortAnswer);
}

template <class... Upload>
Engine::Awaitable<bool> WebRequestAsync::Start(std::string url, Upload... upload) {
    std::string refusal = RefusalReason(url);
    // A refused address also gets a request object, which carries the reason.
    request = refusal.empty()
                  ? std::make_unique<Engine::HttpRequest>(std::move(url), std::move(upload)...)
                  : std::make_unique<Engine::HttpRequest>(Engine::HttpRequest::Refused{std::move(refusal)});
    tcs = {};
    isStopped = false;
    return tcs.Wait();
}

Engine::Task<> WebRequestAsync::DownloadAsyncLoop(std::string url, std::function<void()> onFailure) {
    const Ref<WebRequestAsync> self(this);
    for (bool isFirst = true;; isFirst = false) {
        auto attempt = Start(WithoutSpaces(url), ShortAnswer);
        if (co_await attempt) co_return;
        if (isFirst) Log::Warning(url + " can't be fetched: " + request->Error() + ". Retrying every second");
        if (onFailure) onFailure();
        co_await TimerComponent::Instance().WaitAsync(1000);
        // The component may have been disposed during the pause; another Start would give it a new
        // request.
        if (!self) throw Engine::Cancelled();
    }
}

void WebRequestAsync::Update() {
    if (isStopped || !request->IsDone()) return;
    // Set before the result: a resumed coroutine may call Start, whose `isStopped = false` must
    // stand.
    isStopped = true;
    // This must come last: the resumed coroutine may start the next request, or dispose this component.
    tcs.SetResult(request->Error().empty());
}

void WebRequestAsync::UpdateUntil(std::chrono::steady_clock::time_point deadline) {
    if (isStopped) return;
    request->WaitUntil(deadline);
    Update();
}

void WebRequestAsync::Dispose() {
    if (IsDisposed()) return;
    Component::Dispose();
    // Makes Update return before it uses the null request.
    isStopped = true;
    request = nullptr;
    tcs = {};
}

}  // namespace Model
