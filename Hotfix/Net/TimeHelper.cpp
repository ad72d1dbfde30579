/*
 * Keeps the server clock in step with the game server and turns times into text. A sync asks for
 * the server's time, notes in syncTime when the reply came, and hands the time on to
 * UpdateServerTime. The staleness check looks only at syncTime, so a failed request leaves it as
 * it was. Countdowns to a timestamp end in FormatSeconds.
 */
#include "Hotfix/Net/TimeHelper.h"

#include <cstdio>

#include "Engine/Core/Application.h"
#include "Hotfix/Config/LanguageHelper.h"
#include "Hotfix/Net/Ask.h"
#include "Hotfix/Proto/session.pb.h"

namespace Hotfix {
namespace {

LogicStatic<std::int64_t> syncTime;  // by the client's clock

}  // namespace

Engine::Task<> TimeHelper::SyncServerTime(Lock lock) {
    const std::int64_t begin = ClientNow();
    const syn_server_time_c2s request;
    const auto reply = co_await Ask<syn_server_time_s2c>(request, lock);
    if (!reply || reply->server_time() <= 0) co_return;
    // Set before the check below, so a reply whose time is then dropped still counts as a sync.
    syncTime = ClientNow();
    // A late reply would set back a clock that is right.
    const std::int64_t delay = syncTime - begin;
    // After a delay of 3000 ms, a difference under 6000 ms is put down to the delay and ignored,
    // while 8000 ms is applied. Up to 1000 ms of delay, the reply is applied whatever the
    // difference.
    if (delay > 1000 && std::abs(ServerNow() - reply->server_time()) < 2 * delay) co_return;
    UpdateServerTime(reply->server_time());
}

// The absolute value also covers a client clock that was set back by a minute or more.
bool TimeHelper::IsServerTimeStale() { return std::abs(ClientNow() - syncTime) >= 60'000; }

std::string TimeHelper::FormatSeconds(int seconds, std::string_view prefix, std::string_view suffix,
                                      DayText dayText) {
    // Exactly OneDaySecond still takes the clock form below.
    if (seconds > OneDaySecond) {
        const int key =
            dayText == DayText::Short ? LanguageKey::FORMAT_DAY_ABBREVIATION : LanguageKey::FORMAT_DAY;
        return LanguageHelper::Get(key, seconds / OneDaySecond, seconds % OneDaySecond / 3600);
    }
    char time[48];
    std::snprintf(time, sizeof time, "%02d:%02d:%02d", seconds / 3600, seconds % 3600 / 60, seconds % 60);
    return std::string(prefix) + time + std::string(suffix);
}

std::string TimeHelper::FormatTimestamp(std::int64_t timestamp) {
    // A moment that has passed gives "00:00:00", not a negative time.
    return FormatSeconds(static_cast<int>(std::max<std::int64_t>(timestamp - ServerNowSeconds(), 0)));
}

std::string TimeHelper::GetPastTimeText(std::int64_t seconds) {
    // Negative values, from a timestamp slightly ahead of the server clock, end here too.
    if (seconds < 60) return LanguageHelper::Get(LanguageKey::TIME_NEWLY);
    if (seconds < 3600) return LanguageHelper::Get(LanguageKey::TIME_MINUTE_AGO, seconds / 60);
    if (seconds < OneDaySecond) return LanguageHelper::Get(LanguageKey::TIME_HOUR_AGO, seconds / 3600);
    return LanguageHelper::Get(LanguageKey::TIME_DAY_AGO, std::min<std::int64_t>(seconds / OneDaySecond, 15));
}

std::string TimeHelper::FormatDate(std::int64_t timestamp, std::string_view format) {
    const std::int64_t offset = Engine::Application::Current().clock.LocalOffset(timestamp);
    return Engine::Format(format, Engine::LocalTime{timestamp + offset});
}

}  // namespace Hotfix
