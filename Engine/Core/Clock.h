#pragma once

#include <cstdint>
#include <optional>

namespace Engine {

// The client's clocks. In real time they follow the device. In stepped time, which tests use, each frame
// advances them by exactly 1/30 s; only whole frames are counted, so that they don't drift.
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
    // Returns the device's time zone offset at this time: the seconds to add to UTC.
    std::int64_t LocalOffset(std::int64_t utcSeconds) const;
    void SetLocalOffset(std::optional<std::int64_t> seconds) { localOffset = seconds; }

    // Speed of tweens, animators and particles. Doesn't affect timers.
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
