#pragma once

#include <cstdint>

namespace Model {

// A calendar date with its time of day.
struct DateTime {
    int year, month, day, hour, minute, second;
    bool operator==(const DateTime&) const = default;
};

// The client's and the server's clocks, in milliseconds or seconds since 1970 UTC.
class TimeHelper {
public:
    static std::int64_t ClientNow();
    static std::int64_t ClientNowSeconds();
    static std::int64_t Now() { return ClientNow(); }  // the clock of TimerComponent
    // The server's time, extrapolated from the last synchronization. Before the first one, the client's time.
    static std::int64_t ServerNow();
    static std::int64_t ServerNowSeconds() { return ServerNow() / 1000; }
    static void UpdateServerTime(std::int64_t milliseconds);

    static DateTime TimeToDate(std::int64_t seconds, bool toLocalTime);
    // In the device's time zone.
    static bool IsSameDay(std::int64_t secondsX, std::int64_t secondsY);
    // The start of the UTC day.
    static std::int64_t GetZeroTimeSeconds(std::int64_t seconds) { return seconds / 86400 * 86400; }

private:
    inline static std::int64_t serverTime = 0;
    inline static float checkServerTime = 0;
};

}  // namespace Model
