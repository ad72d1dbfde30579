#include "Engine/Core/OutsideWork.h"

namespace Engine {
namespace {

using namespace std::chrono_literals;

std::vector<OutsideWork*> all;  // main thread

}  // namespace

std::chrono::milliseconds OutsideWork::timeout{2000};

OutsideWork::OutsideWork() { all.push_back(this); }
OutsideWork::~OutsideWork() { std::erase(all, this); }

// Waits in small steps: on a busy or suspended machine each of them takes longer, so that work isn't counted
// as unresponsive before it had a chance to answer.
bool OutsideWork::IsHeardFrom() {
    constexpr auto piece = 20ms;
    for (auto left = silent ? 0ms : timeout;; left -= piece) {
        if (CatchUp(std::chrono::steady_clock::now() + std::clamp(left, 0ms, piece))) return true;
        if (left <= piece) return false;
    }
}

void OutsideWork::CatchUpAll() {
    for (OutsideWork* work : all) work->silent = !work->IsHeardFrom();
}

}  // namespace Engine
