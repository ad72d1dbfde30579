#pragma once

#include "Model/Core/TimeHelper.h"

namespace Model {
class TimerComponent;
}

namespace Hotfix {

// The clocks of the host. The rules of the game go by server time, whose days begin at midnight UTC. Features
// find them in TimeHelper, too.
class Clocks : public Model::TimeHelper {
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
    // For waits: `co_await Clocks::Timer().WaitAsync(100)`.
    static Model::TimerComponent& Timer();
};

}  // namespace Hotfix
