#pragma once

#include "Model/Core/TimeHelper.h"

namespace Model {
class TimerComponent;
}

namespace Hotfix {

// The host's clocks. The rules of the game use server time, whose days begin at midnight UTC. TimeHelper
// includes all of this.
class Clocks : public Model::TimeHelper {
public:
    static constexpr int OneDaySecond = 86400;

    static std::int64_t GetNextDayZeroSeconds() {
        return GetZeroTimeSeconds(ServerNowSeconds()) + OneDaySecond;
    }
    static std::int64_t GetNextDayZeroIntervalSeconds() {
        return GetNextDayZeroSeconds() - ServerNowSeconds();
    }
    // Returns the end of this day in the device's time zone. Entries and daily rewards depend on it.
    static std::int64_t EndOfDay(std::int64_t seconds);
    // For waits: `co_await Clocks::Timer().WaitAsync(100)`.
    static Model::TimerComponent& Timer();
};

}  // namespace Hotfix
