#pragma once

#include <cstdint>
#include <optional>

namespace Engine {

// The client's time. In real time every reading comes from the device. In stepped time, which tests use, each
// frame moves every clock by exactly 1/30 s, kept as whole frames so that nothing drifts.
class Clock {
public:
    enum class Mode { Real, Stepped };
    static constexpr int FramesPerSecond = 30;
    static constexpr std::int64_t TicksPerSecond = 10'000'000;

    explicit Clock(Mode mode);

    // 100-nanosecond ticks since 1970-01-01 UTC.
    std::int64_t UtcTicks() const;
    // Seconds since the application started.
    float RealSeconds() const;
    // The device's time zone: seconds to add to this moment of UTC.
    std::int64_t LocalOffset(std::int64_t utcSeconds) const;
    void SetLocalOffset(std::optional<std::int64_t> seconds) { localOffset = seconds; }

    // Drives tweens, animators and particles, never waits.
    float timeScale = 1;
    float UnscaledDelta() const { return delta; }
    float Delta() const { return delta * timeScale; }
    std::int64_t Frame() const { return frame; }

    void BeginFrame();

private:
    std::int64_t SteadyTicks() const;

    Mode mode;
    std::int64_t frame = 0;
    std::int64_t started;
    std::int64_t utcShift = 0;  // from the steady clock to UTC
    std::int64_t lastFrame = 0;
    float delta = 0;
    std::optional<std::int64_t> localOffset;
};

}  // namespace Engine
