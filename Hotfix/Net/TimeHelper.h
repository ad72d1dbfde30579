#pragma once

#include <string>

#include "Engine/Async/Task.h"
#include "Hotfix/Core/Clocks.h"

namespace Hotfix {

enum class Lock;  // Ask.h

// The clocks, the game server's time, and times as texts.
class TimeHelper : public Clocks {
public:
    // Asks the game server for its time; without an answer the clock goes on as before.
    static Engine::Task<> SyncServerTime(Lock lock);

    // A countdown: "01:05:00", and above a day its days and hours, without prefix and suffix.
    enum class DayText { Whole, Short };
    static std::string FormatSeconds(int seconds, std::string_view prefix = {}, std::string_view suffix = {},
                                     DayText dayText = DayText::Whole);
    // Until a moment of server time.
    static std::string FormatTimestamp(std::int64_t timestamp);
    // "5 minutes ago": how long ago something was, from 15 days on the same.
    static std::string GetPastTimeText(std::int64_t seconds);
    static std::string GetPastTimeTextByTimestamp(std::int64_t timestamp) {
        return GetPastTimeText(ServerNowSeconds() - timestamp);
    }
    // A moment by the device's calendar: "{0:yyyy/MM/dd HH:mm}".
    static std::string FormatDate(std::int64_t timestamp, std::string_view format);
};

}  // namespace Hotfix
