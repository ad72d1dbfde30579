#pragma once

#include <chrono>

namespace Engine {

// Something that goes on outside the main thread and that the client waits for: a transfer, a connection.
//
// In stepped time a frame costs next to nothing, so a test's clock would be hours ahead before a server has
// answered. Therefore each stepped frame begins by letting all work catch up: it goes on as soon as every one
// has something new to show or nothing more to come. Where that stays out, for instance because a test's
// server keeps silent, it is waited for once, as long as `patience` says, and not again until the work has
// been heard of. In real time nobody waits.
class OutsideWork {
public:
    using Moment = std::chrono::steady_clock::time_point;

    OutsideWork(const OutsideWork&) = delete;
    static void CatchUpAll();
    // Real time, longer on a busy machine. A test that is about silence may shorten it.
    static std::chrono::milliseconds patience;

protected:
    OutsideWork();
    ~OutsideWork();
    // Returns true as soon as there is something new since the last call, or nothing to wait for; false when
    // that took too long.
    virtual bool CatchUp(Moment deadline) = 0;
    // Something was set going that is worth waiting for again.
    void ExpectNews() { silent = false; }

private:
    bool IsHeardFrom();

    bool silent = false;
};

}  // namespace Engine
