/*
 * Performs HTTP transfers on one background thread with libcurl's multi interface, while the main
 * thread looks at them once per frame. A constructor fills a Transfer and queues it; Thread::Run
 * picks it up, Begin configures its handle, callbacks report progress, and End reports the result.
 * Now copies that news into the State, which the accessors read, and also applies the time limits.
 * Transfer is shared by both threads and kept alive by either, so a request can be destroyed while
 * its transfer still runs.
 */
#include "Engine/Net/HttpRequest.h"

#include <curl/curl.h>

#include <condition_variable>
#include <mutex>
#include <thread>

#include "Engine/Core/Application.h"
#include "Engine/Core/Format.h"

namespace Engine {

// The main thread's view of a transfer, updated once per frame.
struct HttpRequest::State {
    bool done = false;
    std::string error;
    std::int64_t received = 0;
    std::int64_t expected = 0;  // 0 if unknown
    std::string body;

    // The frame of the last update, so that further calls in the same frame return the same values
    // without locking.
    std::int64_t frame = 0;
    // The value of Transfer::news at the last update. A difference means that something has
    // happened since.
    std::uint64_t news = 0;
    // In real seconds on the main thread's clock; the time limits count from here.
    float lastNews = 0;
};

// Once started, used by the network thread alone, except for what `lock` guards.
struct HttpRequest::Transfer {
    std::string address;
    std::optional<std::string> upload;
    std::vector<Header> headers;
    HttpLimits limits;
    // Not guarded: the network thread appends to it until it sets `done`, and the main thread
    // takes it only after seeing `done` under the lock.
    std::string body;

    // Set by the main thread without the lock, hence atomic.
    std::atomic<bool> givenUp = false;
    std::mutex lock;
    std::condition_variable changed;
    std::uint64_t news = 0;
    // The value of `news` when CatchUp last returned, so that each report ends at most one wait.
    std::uint64_t caughtUp = 0;
    bool connected = false;
    std::int64_t received = 0, expected = 0, sent = 0;
    bool done = false;
    std::string error;

    template <class Change>
    void Report(Change change) {
        // Makes the change and its count visible together, so a waiting thread can't see one
        // without the other.
        std::lock_guard guard(lock);
        change();
        ++news;
        changed.notify_all();
    }
};

namespace {

// Deleter for libcurl's handles.
struct Free {
    void operator()(CURL* handle) const { curl_easy_cleanup(handle); }
    void operator()(curl_slist* list) const { curl_slist_free_all(list); }
};
using CurlHandle = std::unique_ptr<CURL, Free>;
using CurlList = std::unique_ptr<curl_slist, Free>;

}  // namespace

// Runs all transfers on one thread, from the first request to the end of the process.
class HttpRequest::Thread {
public:
    // The thread starts with the first request and is joined when static objects are destroyed.
    static Thread& Instance() {
        static Thread thread;
        return thread;
    }

    // Only queues the transfer, because a libcurl multi handle must not be used by two threads at
    // once. Waking it is the exception that libcurl allows from any thread.
    void Start(std::shared_ptr<Transfer> transfer) {
        {
            std::lock_guard guard(lock);
            started.push_back(std::move(transfer));
        }
        Wake();
    }
    void Wake() { curl_multi_wakeup(multi); }

private:
    // Keeps alive what libcurl only points to: the upload's bytes and the callbacks' Transfer, and
    // the header list. None of them may go before the handle is finished.
    struct Running {
        std::shared_ptr<Transfer> transfer;
        CurlHandle handle;
        CurlList headers;
    };

    Thread() {
        curl_global_init(CURL_GLOBAL_DEFAULT);
        multi = curl_multi_init();
        // Started last, since Run uses the multi handle and the other members immediately.
        thread = std::thread(&Thread::Run, this);
    }
    ~Thread() {
        // The flag must be set before the wake-up, or the loop could go back to sleep for up to a
        // minute while join waits. The multi handle is cleaned up only once the thread no longer
        // uses it.
        stopping = true;
        Wake();
        thread.join();
        curl_multi_cleanup(multi);
    }

    void Run();
    void Begin(std::shared_ptr<Transfer> transfer);
    void End(CURL* handle, CURLcode result);

    CURLM* multi;
    std::atomic<bool> stopping = false;
    std::mutex lock;
    std::vector<std::shared_ptr<Transfer>> started;  // guarded by the lock
    std::vector<Running> running;
    std::thread thread;
};

// Each round takes in new transfers, drops abandoned ones, moves data and then sleeps. A Wake that
// arrives before the sleep isn't lost: libcurl remembers it and the next poll returns at once.
void HttpRequest::Thread::Run() {
    while (!stopping) {
        std::vector<std::shared_ptr<Transfer>> fresh;
        {
            // Held only for the swap, so that Start on the main thread never waits for network
            // work.
            std::lock_guard guard(lock);
            std::swap(fresh, started);
        }
        for (auto& transfer : fresh) Begin(std::move(transfer));
        std::erase_if(running, [&](const Running& r) {
            if (r.transfer->givenUp) curl_multi_remove_handle(multi, r.handle.get());
            return r.transfer->givenUp.load();
        });

        int count = 0;
        curl_multi_perform(multi, &count);
        while (const CURLMsg* message = curl_multi_info_read(multi, &count)) {
            // End receives copies of the message's fields, because the message is no longer valid
            // once its handle is removed.
            if (message->msg == CURLMSG_DONE) End(message->easy_handle, message->data.result);
        }
        curl_multi_poll(multi, nullptr, 0, 60'000, nullptr);  // until there is traffic or Wake is called
    }
    // Handles must leave the multi handle before they are cleaned up. Transfers still unfinished
    // at this point end without a report.
    for (const Running& r : running) curl_multi_remove_handle(multi, r.handle.get());
    running.clear();
}

void HttpRequest::Thread::Begin(std::shared_ptr<Transfer> transfer) {
    CurlHandle handle(curl_easy_init());
    CURL* const curl = handle.get();
    Transfer* const t = transfer.get();
    // curl_easy_setopt is variadic and does not convert its argument, so each value needs the
    // exact type that the option expects: long as in 1L, curl_off_t, or a plain function pointer,
    // which the + before the lambdas yields.
    const auto set = [curl](CURLoption option, auto value) { curl_easy_setopt(curl, option, value); };

    set(CURLOPT_URL, t->address.c_str());
    set(CURLOPT_PRIVATE, t);
    set(CURLOPT_NOSIGNAL, 1L);
    // Cancelling a transfer must not wait for its DNS lookup: that would block all others.
    set(CURLOPT_QUICK_EXIT, 1L);
    set(CURLOPT_PROTOCOLS_STR, "http,https,file");
    set(CURLOPT_PROXY, "");  // the game's WebSocket couldn't use a proxy either
    set(CURLOPT_MAXFILESIZE_LARGE, static_cast<curl_off_t>(t->limits.bodyBytes));
    if (const char* trusted = std::getenv("SSL_CERT_FILE")) set(CURLOPT_CAINFO, trusted);

    CurlList headers;
    // Uploads are posted and don't follow redirects: a 3xx status ends them like any other answer
    // below 400. Downloads follow up to 10 redirects, and one that began with https never
    // continues over http.
    if (t->upload) {
        set(CURLOPT_POST, 1L);
        set(CURLOPT_POSTFIELDS, t->upload->data());
        set(CURLOPT_POSTFIELDSIZE_LARGE, static_cast<curl_off_t>(t->upload->size()));
        // libcurl resends a request if a reused connection turns out to be dead: the server may get it twice.
        set(CURLOPT_FRESH_CONNECT, 1L);
        const auto add = [&](const std::string& line) {
            // The append returns the list's head, which is a new one for the first line, so
            // ownership is released and taken again around the call.
            headers.reset(curl_slist_append(headers.release(), line.c_str()));
        };
        const bool typed = std::ranges::any_of(
            t->headers, [](const Header& header) { return ToLower(header.name) == "content-type"; });
        if (!typed) add("Content-Type: application/octet-stream");
        add("Expect:");  // no 100-continue round trip
        for (const Header& header : t->headers) {
            // libcurl takes "Name:" as a request to leave that header out; "Name;" sends it with
            // an empty value.
            add(header.value.empty() ? header.name + ";" : header.name + ": " + header.value);
        }
        set(CURLOPT_HTTPHEADER, headers.get());
    } else {
        set(CURLOPT_FOLLOWLOCATION, 1L);
        set(CURLOPT_MAXREDIRS, 10L);
        set(CURLOPT_REDIR_PROTOCOLS_STR, ToLower(t->address).starts_with("https:") ? "https" : "http,https");
    }

    set(CURLOPT_WRITEDATA, t);
    set(
        CURLOPT_WRITEFUNCTION, +[](char* bytes, std::size_t, std::size_t count, Transfer* transfer) {
            // Can't wrap around, since a chunk that would exceed the limit is refused. With a
            // limit of 100 bytes and 90 stored, room is 10, and a chunk of 16 returns 0. libcurl
            // then fails with CURLE_WRITE_ERROR, which End reports as an answer that is too long.
            const std::size_t room =
                static_cast<std::size_t>(transfer->limits.bodyBytes) - transfer->body.size();
            if (transfer->givenUp || count > room) return std::size_t{0};
            transfer->body.append(bytes, count);
            return count;
        });
    set(CURLOPT_PREREQDATA, t);
    set(
        CURLOPT_PREREQFUNCTION, +[](Transfer* transfer, char*, char*, int, int) {
            // Called once a connection is ready and before the request is sent. From then on, Now
            // applies silenceSeconds instead of connectSeconds.
            transfer->Report([&] { transfer->connected = true; });
            return CURL_PREREQFUNC_OK;
        });
    set(CURLOPT_NOPROGRESS, 0L);
    set(CURLOPT_XFERINFODATA, t);
    set(
        CURLOPT_XFERINFOFUNCTION,
        +[](Transfer* transfer, curl_off_t expected, curl_off_t received, curl_off_t, curl_off_t sent) {
            // libcurl also calls this when nothing has moved. Reporting those calls would count as
            // news and keep a dead connection from timing out. Reading without the lock is fine
            // here, as only this thread writes these fields.
            if (received == transfer->received && sent == transfer->sent) return 0;
            transfer->Report([&] {
                transfer->expected = expected;
                transfer->received = received;
                transfer->sent = sent;
            });
            return 0;
        });

    curl_multi_add_handle(multi, curl);
    running.push_back({std::move(transfer), std::move(handle), std::move(headers)});
}

// Publishes the result first and releases the handle afterwards. The error and `done` change in
// one report, so the main thread never sees a finished transfer without its error.
void HttpRequest::Thread::End(CURL* handle, CURLcode result) {
    const auto found = std::ranges::find(running, handle, [](const Running& r) { return r.handle.get(); });
    long status = 0;
    // Stays 0 where there is no HTTP status, as for file addresses, which therefore pass the check
    // for 400 and above.
    curl_easy_getinfo(handle, CURLINFO_RESPONSE_CODE, &status);
    Transfer& transfer = *found->transfer;
    transfer.Report([&] {
        transfer.done = true;
        if (result == CURLE_WRITE_ERROR || result == CURLE_FILESIZE_EXCEEDED) {
            transfer.error = Format("the answer is longer than {0} bytes", transfer.limits.bodyBytes);
        } else if (result != CURLE_OK) {
            transfer.error = curl_easy_strerror(result);
        } else if (status >= 400) {
            transfer.error = "the server answered with status " + std::to_string(status);
        }
    });
    // Must precede the erase, which destroys the handle and possibly the last reference to the
    // transfer.
    curl_multi_remove_handle(multi, handle);
    running.erase(found);
}

HttpRequest::HttpRequest(std::string address, HttpLimits limits)
    : HttpRequest(std::move(address), std::nullopt, {}, limits) {}

// Even an empty body makes this an upload; only std::nullopt, as passed above, makes it a
// download.
HttpRequest::HttpRequest(std::string address, std::string body, std::vector<Header> headers,
                         HttpLimits limits)
    : HttpRequest(std::move(address), std::optional(std::move(body)), std::move(headers), limits) {}

HttpRequest::HttpRequest(std::string address, std::optional<std::string> upload, std::vector<Header> headers,
                         HttpLimits limits)
    : transfer(std::make_shared<Transfer>()), state(std::make_unique<State>()) {
    // The time limit for connecting starts here, not when the network thread gets to the transfer.
    state->frame = Application::Current().clock.Frame();
    state->lastNews = Application::Current().clock.RealSeconds();
    for (const Header& header : headers) {
        // Prevents header injection: values come from servers and players.
        if ((header.name + header.value).find_first_of(std::string_view("\r\n\0", 3)) != std::string::npos) {
            state->done = true;
            state->error = "the header '" + header.name + "' contains a line break";
            return;
        }
    }
    transfer->address = std::move(address);
    transfer->upload = std::move(upload);
    transfer->headers = std::move(headers);
    transfer->limits = limits;
    // Must come last: after this call the network thread reads the fields above without a lock.
    Thread::Instance().Start(transfer);
}

// Leaves `transfer` null. This works because each method that uses it returns early if the state
// is done.
HttpRequest::HttpRequest(Refused refused) : state(std::make_unique<State>()) {
    state->done = true;
    state->error = std::move(refused.why);
}

HttpRequest::~HttpRequest() { GiveUp(); }

// Only asks the network thread to drop the transfer and doesn't wait for it.
void HttpRequest::GiveUp() const {
    if (state->done) return;
    transfer->givenUp = true;
    Thread::Instance().Wake();
}

// Brings the state up to date at most once per frame and not at all once it is done, so references
// to the error and body stay unchanged from then on.
const HttpRequest::State& HttpRequest::Now() const {
    State& s = *state;
    const Clock& clock = Application::Current().clock;
    if (s.done || std::exchange(s.frame, clock.Frame()) == clock.Frame()) return s;

    std::unique_lock guard(transfer->lock);
    s.received = transfer->received;
    s.expected = transfer->expected;
    if (transfer->done) {
        s.error = transfer->error;
        // Moving avoids a copy and is possible because the network thread doesn't touch the body
        // after setting `done`.
        s.body = std::move(transfer->body);
        s.done = true;
        return s;
    }
    // The time is taken when the main thread notices the news, not when it arrived. After a long
    // frame, waiting news therefore resets the limit before it is checked.
    if (std::exchange(s.news, transfer->news) != transfer->news) s.lastNews = clock.RealSeconds();
    const bool connected = transfer->connected;
    guard.unlock();

    const HttpLimits& limits = transfer->limits;
    // With connectSeconds at 10, a request made at second 100 that hears nothing fails at the
    // first update after second 110.
    if (clock.RealSeconds() - s.lastNews > (connected ? limits.silenceSeconds : limits.connectSeconds)) {
        // Must come before `done` is set, since GiveUp does nothing for a finished request.
        GiveUp();
        s.error = connected ? "timed out: the server has stopped responding" : "timed out while connecting";
        s.done = true;
    }
    return s;
}

// Blocks until there is a report that no earlier call has accounted for, or until the deadline,
// and returns false only in the latter case. Several reports since the last call count as one.
bool HttpRequest::CatchUp(Moment deadline) {
    if (state->done) return true;
    std::unique_lock guard(transfer->lock);
    Transfer& t = *transfer;
    const bool something =
        t.changed.wait_until(guard, deadline, [&] { return t.done || t.news != t.caughtUp; });
    t.caughtUp = t.news;
    return something;
}

// Unlike CatchUp, this sleeps through progress reports and leaves them for CatchUp to find. The
// time limits aren't checked while it waits.
void HttpRequest::WaitUntil(Moment deadline) {
    if (state->done) return;
    {
        std::unique_lock guard(transfer->lock);
        transfer->changed.wait_until(guard, deadline, [&] { return transfer->done; });
    }
    state->frame = -1;  // updates the state at the next call
}

bool HttpRequest::IsDone() const { return Now().done; }
const std::string& HttpRequest::Error() const { return Now().error; }
std::int64_t HttpRequest::BytesReceived() const { return Now().received; }
const std::string& HttpRequest::Body() const { return Now().body; }

float HttpRequest::Progress() const {
    const State& now = Now();
    // A finished download counts as complete even if its size was never known. A failed one keeps
    // its last ratio: 50 of 200 bytes give 0.25.
    if (now.done && now.error.empty()) return 1;
    return now.expected > 0 ? static_cast<float>(now.received) / static_cast<float>(now.expected) : 0;
}

std::string FileAddress(const std::filesystem::path& file) {
    std::string address = "file://";
    // Unsigned, because bytes above 127 would otherwise be negative, which neither std::isalnum
    // nor the digit lookup can take.
    for (const unsigned char c : std::filesystem::absolute(file).string()) {
        if (std::isalnum(c) ||
            std::string_view("/-._~").find(static_cast<char>(c)) != std::string_view::npos) {
            address += static_cast<char>(c);
        } else {
            address += {'%', "0123456789ABCDEF"[c / 16], "0123456789ABCDEF"[c % 16]};
        }
    }
    return address;
}

}  // namespace Engine
