/*
 * Turns the system's clocks into ticks, or derives the ticks from the frame number in stepped
 * time. UTC is the steady time plus a shift measured once in the constructor, so later changes of
 * the device's clock don't reach it. BeginFrame has to run once per frame, as it advances the
 * count and sets the delta.
 */
#include "Engine/Core/Clock.h"

#include <ctime>

namespace Engine {
namespace {

std::int64_t Now(clockid_t clock) {
    timespec now{};
    clock_gettime(clock, &now);
    return now.tv_sec * Clock::TicksPerSecond + now.tv_nsec / (1'000'000'000 / Clock::TicksPerSecond);
}

// Keeps running while the device sleeps, so that server time and countdowns stay correct, and doesn't jump
// when the device's clock is changed.
std::int64_t SteadyNow() { return Now(CLOCK_BOOTTIME); }

}  // namespace

Clock::Clock(Mode mode) : mode(mode), started(mode == Mode::Real ? SteadyNow() : 0) {
    utcShift = Now(CLOCK_REALTIME) - SteadyTicks();
    lastFrame = SteadyTicks();
}

std::int64_t Clock::SteadyTicks() const {
    // Multiplying before dividing keeps the thirds: frame 3 gives 1,000,000 ticks, not 3 *
    // 333,333.
    return mode == Mode::Real ? SteadyNow() : frame * TicksPerSecond / FramesPerSecond;
}

std::int64_t Clock::UtcTicks() const { return SteadyTicks() + utcShift; }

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
    // The cap keeps a long pause from becoming one huge step: after 5 s the delta is still 1/3 s.
    delta = std::min(static_cast<float>(now - lastFrame) / TicksPerSecond, 1.0f / 3);
    lastFrame = now;
}

}  // namespace Engine
