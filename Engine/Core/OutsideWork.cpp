#include "Engine/Core/OutsideWork.h"

namespace Engine {
namespace {

using namespace std::chrono_literals;

std::vector<OutsideWork*> all;  // main thread

}  // namespace

std::chrono::milliseconds OutsideWork::patience{2000};

OutsideWork::OutsideWork() { all.push_back(this); }
OutsideWork::~OutsideWork() { std::erase(all, this); }

// The patience is spent in small pieces: where the machine is busy or stood still, each takes longer, and
// nobody counts as silent who had no chance to speak.
bool OutsideWork::IsHeardFrom() {
    constexpr auto piece = 20ms;
    for (auto left = silent ? 0ms : patience;; left -= piece) {
        if (CatchUp(std::chrono::steady_clock::now() + std::clamp(left, 0ms, piece))) return true;
        if (left <= piece) return false;
    }
}

void OutsideWork::CatchUpAll() {
    for (OutsideWork* work : all) work->silent = !work->IsHeardFrom();
}

}  // namespace Engine
