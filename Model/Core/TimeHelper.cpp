/*
 * Reads the engine's clock, estimates the server's time and converts seconds to calendar dates.
 * UpdateServerTime stores a server time together with the local reading at that moment, and
 * ServerNow adds the real time elapsed since.
 */
#include "Model/Core/TimeHelper.h"

#include <chrono>

#include "Engine/Core/Application.h"
#include "Model/Core/Log.h"

namespace Model {
namespace {
const Engine::Clock& Clock() { return Engine::Application::Current().clock; }
}  // namespace

// Dividing the ticks per second by 1000 gives the ticks per millisecond.
std::int64_t TimeHelper::ClientNow() { return Clock().UtcTicks() / (Engine::Clock::TicksPerSecond / 1000); }
std::int64_t TimeHelper::ClientNowSeconds() { return Clock().UtcTicks() / Engine::Clock::TicksPerSecond; }

std::int64_t TimeHelper::ServerNow() {
    // Zero means that no server time has been stored yet.
    if (checkServerTime == 0) return ClientNow();
    // If 1'000'000 was stored at 10 s, the result at 12.5 s is 1'000'000 + 2.5 * 1000 = 1'002'500.
    return serverTime + static_cast<std::int64_t>((Clock().RealSeconds() - checkServerTime) * 1000);
}

void TimeHelper::UpdateServerTime(std::int64_t milliseconds) {
    // The calendar ends with this year: the search for the end of a later day would never finish.
    constexpr std::int64_t year9999 = 253'370'764'800'000;
    // A time in microseconds, such as 1'700'000'000'000'000, is caught here, and the previous
    // synchronization stays in force.
    if (milliseconds >= year9999) {
        Log::Warning("The server's time isn't in milliseconds and is ignored: " +
                     std::to_string(milliseconds));
        return;
    }
    serverTime = milliseconds;
    checkServerTime = Clock().RealSeconds();
}

DateTime TimeHelper::TimeToDate(std::int64_t seconds, bool toLocalTime) {
    using namespace std::chrono;
    // The calendar overflows for absurd times, which servers may send.
    constexpr std::int64_t endOfYear9999 = 253'402'300'799;
    seconds = std::clamp(seconds, -endOfYear9999, endOfYear9999);
    // Shifting the time by the zone's offset lets the UTC calendar below produce local fields.
    if (toLocalTime) seconds += Clock().LocalOffset(seconds);
    const sys_seconds time{std::chrono::seconds(seconds)};
    // floor rounds down for times before 1970 too: -1 falls on 1969-12-31, and the remainder is
    // 23:59:59.
    const auto today = floor<days>(time);
    const year_month_day date{today};
    const hh_mm_ss clock{time - today};
    return {static_cast<int>(date.year()),
            static_cast<int>(static_cast<unsigned>(date.month())),
            static_cast<int>(static_cast<unsigned>(date.day())),
            static_cast<int>(clock.hours().count()),
            static_cast<int>(clock.minutes().count()),
            static_cast<int>(clock.seconds().count())};
}

bool TimeHelper::IsSameDay(std::int64_t secondsX, std::int64_t secondsY) {
    const DateTime x = TimeToDate(secondsX, true), y = TimeToDate(secondsY, true);
    return x.year == y.year && x.month == y.month && x.day == y.day;
}

}  // namespace Model
