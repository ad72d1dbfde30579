#pragma once

#include <string>

#include "Engine/Async/Task.h"
#include "Hotfix/Core/Clocks.h"
#include "Hotfix/Core/Lock.h"

namespace Hotfix {

// The host's clocks, the game server's time, and the formatting of times.
class TimeHelper : public Clocks {
public:
    // Requests the game server's time. If there is no reply, the clock stays as it is.
    static Engine::Task<> SyncServerTime(Lock lock);
    // Returns true if the last reply is older than a minute.
    static bool IsServerTimeStale();

    // Formats a countdown: "01:05:00", or days and hours above one day, without prefix and suffix.
    enum class DayText { Whole, Short };
    static std::string FormatSeconds(int seconds, std::string_view prefix = {}, std::string_view suffix = {},
                                     DayText dayText = DayText::Whole);
    // Formats the time until a moment of server time.
    static std::string FormatTimestamp(std::int64_t timestamp);
    // Returns how long ago something happened: "5 minutes ago". 15 days is the maximum.
    static std::string GetPastTimeText(std::int64_t seconds);
    static std::string GetPastTimeTextByTimestamp(std::int64_t timestamp) {
        return GetPastTimeText(ServerNowSeconds() - timestamp);
    }
    // Formats a time in the device's time zone: "{0:yyyy/MM/dd HH:mm}".
    static std::string FormatDate(std::int64_t timestamp, std::string_view format);
};

}  // namespace Hotfix
