#include "Engine/Core/OutsideWork.h"

namespace Engine {
namespace {

std::vector<OutsideWork*> all;  // main thread

}  // namespace

std::chrono::milliseconds OutsideWork::patience{2000};

OutsideWork::OutsideWork() { all.push_back(this); }
OutsideWork::~OutsideWork() { std::erase(all, this); }

void OutsideWork::CatchUpAll() {
    for (OutsideWork* work : all) {
        const Moment now = std::chrono::steady_clock::now();
        work->silent = !work->CatchUp(work->silent ? now : now + patience);
    }
}

}  // namespace Engine
