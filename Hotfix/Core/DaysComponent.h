#pragma once

#include <set>

#include "Hotfix/Core/EventIdType.h"
#include "Hotfix/Core/SceneSingleton.h"

namespace Hotfix {

namespace EventIdType {

// A day has ended, or another period that DaysComponent follows.
inline constexpr WindowEvent<> DAY_ENDED{"DayEnded"};

}  // namespace EventIdType

// How long something is valid, in seconds of server time: a day, a season, the goods of a shop. Records keep
// it next to the server's data. An empty period is over.
struct Period {
    std::int64_t begin = 0, end = 0;

    bool Has(std::int64_t time) const { return begin <= time && time < end; }
    // Returns true also if the clock was set back to before its beginning.
    bool IsOver() const;
    // Returns the end for countdowns: 0 if the period is over.
    std::int64_t EndTime() const { return IsOver() ? 0 : end; }
    auto operator<=>(const Period&) const = default;
};

// Knows the days of the game, and raises "DayEnded" at their end, also if the clock jumps or the device has
// slept. Windows and red dots listen to it. To reload a day's data, windows use KeepFresh:
//
//     const Period today = DaysComponent::Today();  // before the request: the reply may come after midnight
//     …
//     if (!reply) co_return;
//     day = today;
//
//     KeepFresh([this] { return day.IsOver(); }, [this](Lock lock) { return Load(lock); }).Forget();
class DaysComponent : public Component, public SceneSingleton<DaysComponent> {
public:
    // Returns the current day, which begins at midnight UTC or at a later hour.
    static Period Today(int firstHour = 0);
    // Returns the current day in the device's time zone. Entries, comments and daily rewards depend on it.
    static Period DeviceToday();

    // Also raises the event at the end of this period: a season, or a day that begins at another hour.
    Period Follow(Period period);
    Period Follow(std::int64_t end) { return Follow(Period{0, end}); }

    void Awake();
    void Update();

private:
    std::set<Period> followed;
};

}  // namespace Hotfix
