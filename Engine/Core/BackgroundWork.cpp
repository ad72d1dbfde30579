#include "Engine/Core/BackgroundWork.h"

namespace Engine {
namespace {

using namespace std::chrono_literals;

std::vector<BackgroundWork*> all;  // main thread

}  // namespace

std::chrono::milliseconds BackgroundWork::timeout{2000};

BackgroundWork::BackgroundWork() { all.push_back(this); }
BackgroundWork::~BackgroundWork() { std::erase(all, this); }

// Waits in small steps: on a busy or suspended machine each of them takes longer, so that work isn't counted
// as unresponsive before it had a chance to answer.
bool BackgroundWork::IsResponding() {
    constexpr auto piece = 20ms;
    for (auto left = silent ? 0ms : timeout;; left -= piece) {
        if (CatchUp(std::chrono::steady_clock::now() + std::clamp(left, 0ms, piece))) return true;
        if (left <= piece) return false;
    }
}

void BackgroundWork::CatchUpAll() {
    for (BackgroundWork* work : all) work->silent = !work->IsResponding();
}

}  // namespace Engine
