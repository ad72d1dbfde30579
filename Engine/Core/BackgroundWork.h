#pragma once

#include <chrono>

namespace Engine {

// Work outside the main thread that the client waits for: a transfer, a connection.
//
// In stepped time a frame takes almost no real time, so a test's clock would be hours ahead before a server
// has answered. Therefore each stepped frame begins by waiting until all work has news, or has nothing more
// to do. If work doesn't respond, for instance because a test's server doesn't answer, the frame gives up
// after `timeout`, and the next frames don't wait for that work until it has news again. In real time no
// frame waits.
class BackgroundWork {
public:
    using Moment = std::chrono::steady_clock::time_point;

    BackgroundWork(const BackgroundWork&) = delete;
    static void CatchUpAll();
    // Real time, longer on a busy machine. Tests of unresponsive servers may shorten it.
    static std::chrono::milliseconds timeout;

protected:
    BackgroundWork();
    ~BackgroundWork();
    // Blocks until there is news since the last call, or nothing to wait for. Returns false if the deadline
    // passes first.
    virtual bool CatchUp(Moment deadline) = 0;
    // Makes the next frames wait for this work again, even if it didn't respond before.
    void ExpectNews() { silent = false; }

private:
    bool IsResponding();

    bool silent = false;
};

}  // namespace Engine
