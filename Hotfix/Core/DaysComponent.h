#pragma once

#include <set>

#include "Hotfix/Core/EventIdType.h"
#include "Hotfix/Core/SceneSingleton.h"

namespace Hotfix {

namespace EventIdType {

// A day is over, or another period that DaysComponent follows.
inline constexpr WindowEvent<> DAY_ENDED{"DayEnded"};

}  // namespace EventIdType

// For how long something holds, in seconds of server time: a day, a season, the goods of a shop. A record
// keeps it beside what the server told; an empty one is over.
struct Period {
    std::int64_t begin = 0, end = 0;

    bool Has(std::int64_t time) const { return begin <= time && time < end; }
    // Also when the clock has been set back before it.
    bool IsOver() const;
    // For countdowns: 0 once it is over.
    std::int64_t EndTime() const { return IsOver() ? 0 : end; }
    auto operator<=>(const Period&) const = default;
};

// Knows the days of the game, and raises "DayEnded" when one is over: also when the clock jumps, and as soon
// as a device wakes that has slept through the end. Windows and red dots listen, and look whether what they
// show still holds:
//
//     const Period today = DaysComponent::Today();  // before asking: the answer may cross midnight
//     …
//     if (!reply) co_return DaysComponent::Instance().TellAgain();
//     day = today;
//
//     Listen(EventIdType::DAY_ENDED, [this] { if (day.IsOver()) Load().Forget(); });
class DaysComponent : public Component, public SceneSingleton<DaysComponent> {
public:
    // From midnight UTC on, or from a later hour.
    static Period Today(int firstHour = 0);
    // By the device's calendar: entries, comments and the rewards of a day go by it.
    static Period DeviceToday();

    // The event comes at its end, too: a season, or a day that begins at another hour.
    Period Follow(Period period);
    Period Follow(std::int64_t end) { return Follow(Period{0, end}); }
    // Somebody couldn't get what the new day brings: the event comes again in some seconds.
    void TellAgain();

    void Awake();
    void Update();

private:
    std::set<Period> followed;
};

}  // namespace Hotfix
