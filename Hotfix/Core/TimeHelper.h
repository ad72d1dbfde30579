#pragma once

#include <string>

#include "Engine/Async/Task.h"
#include "Model/Core/TimeHelper.h"

namespace Model {
class TimerComponent;
}

namespace Hotfix {

// The clocks of the host, and times as texts. The rules of the game go by server time, whose days begin at
// midnight UTC.
class TimeHelper : public Model::TimeHelper {
public:
    static constexpr int OneDaySecond = 86400;

    static std::int64_t GetNextDayZeroSeconds() {
        return GetZeroTimeSeconds(ServerNowSeconds()) + OneDaySecond;
    }
    static std::int64_t GetNextDayZeroIntervalSeconds() {
        return GetNextDayZeroSeconds() - ServerNowSeconds();
    }
    // When the device's calendar turns after this moment. Entries and daily rewards go by it.
    static std::int64_t EndOfDay(std::int64_t seconds);
    // For waits: `co_await TimeHelper::Timer().WaitAsync(100)`.
    static Model::TimerComponent& Timer();

    // Asks the game server for its time; without an answer the clock goes on as before.
    static Engine::Task<> SyncServerTime();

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
