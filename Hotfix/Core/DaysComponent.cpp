/*
 * Keeps a set of running periods and checks it at each update. Those that no longer contain the
 * server time are dropped together, both current days are followed again, and one event goes out.
 */
#include "Hotfix/Core/DaysComponent.h"

#include "Hotfix/Core/Clocks.h"
#include "Model/UI/UIEventComponent.h"

namespace Hotfix {

bool Period::IsOver() const { return !Has(Clocks::ServerNowSeconds()); }

Period DaysComponent::Today(int firstHour) {
    // With firstHour 5, 03:00 UTC shifts to 22:00 of the day before, so the day began yesterday at
    // 05:00.
    const std::int64_t late = std::int64_t{firstHour} * 3600;
    const std::int64_t begin = Clocks::GetZeroTimeSeconds(Clocks::ServerNowSeconds() - late) + late;
    return {begin, begin + Clocks::OneDaySecond};
}

Period DaysComponent::DeviceToday() {
    const std::int64_t end = Clocks::EndOfDay(Clocks::ServerNowSeconds());
    // Days have 23 to 25 hours, so this is always within the day before.
    const std::int64_t yesterday = end - Clocks::OneDaySecond * 3 / 2;
    return {Clocks::EndOfDay(yesterday), end};
}

Period DaysComponent::Follow(Period period) {
    // The next Update would erase a finished period and raise the event for it.
    if (!period.IsOver()) followed.insert(period);
    return period;
}

void DaysComponent::Awake() {
    Follow(Today());
    Follow(DeviceToday());
}

void DaysComponent::Update() {
    const std::int64_t now = Clocks::ServerNowSeconds();
    if (std::erase_if(followed, [now](const Period& each) { return !each.Has(now); }) == 0) return;
    // Adding a day that is still in the set changes nothing.
    Follow(Today());
    Follow(DeviceToday());
    Model::UIEventComponent::Instance().Invoke(EventIdType::DAY_ENDED);
}

}  // namespace Hotfix
