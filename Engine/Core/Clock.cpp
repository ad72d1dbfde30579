#include "Engine/Core/Clock.h"

#include <chrono>
#include <ctime>

namespace Engine {
namespace {

using Ticks = std::chrono::duration<std::int64_t, std::ratio<1, Clock::TicksPerSecond>>;

template <class C>
std::int64_t Now() {
    return std::chrono::duration_cast<Ticks>(C::now().time_since_epoch()).count();
}

}  // namespace

Clock::Clock(Mode mode) : mode(mode), started(mode == Mode::Real ? Now<std::chrono::steady_clock>() : 0) {
    utcShift = Now<std::chrono::system_clock>() - SteadyTicks();
    lastFrame = SteadyTicks();
}

std::int64_t Clock::SteadyTicks() const {
    return mode == Mode::Real ? Now<std::chrono::steady_clock>() : frame * TicksPerSecond / FramesPerSecond;
}

std::int64_t Clock::UtcTicks() const { return SteadyTicks() + utcShift; }
void Clock::SetUtcTicks(std::int64_t value) { utcShift = value - SteadyTicks(); }

float Clock::RealSeconds() const {
    return static_cast<float>(static_cast<double>(SteadyTicks() - started) / TicksPerSecond);
}

std::int64_t Clock::LocalOffset(std::int64_t utcSeconds) const {
    if (localOffset) return *localOffset;
    const std::time_t time = utcSeconds;
    std::tm local{};
    return localtime_r(&time, &local) ? local.tm_gmtoff : 0;
}

void Clock::BeginFrame() {
    ++frame;
    if (mode == Mode::Stepped) {
        delta = 1.0f / FramesPerSecond;
        return;
    }
    const std::int64_t now = SteadyTicks();
    delta = std::min(static_cast<float>(now - lastFrame) / TicksPerSecond, 1.0f / 3);
    lastFrame = now;
}

}  // namespace Engine
