#pragma once

#include "Engine/Core/Application.h"
#include "Hotfix/Core/TimeHelper.h"

namespace Hotfix {

// When the device's calendar turns next. Where its clock is put forward at midnight that is an hour later.
inline std::int64_t EndOfDay(std::int64_t seconds) {
    const auto offset = [](std::int64_t time) {
        return Engine::Application::Current().clock.LocalOffset(time);
    };
    const std::int64_t midnight =
        TimeHelper::GetZeroTimeSeconds(seconds + offset(seconds)) + TimeHelper::OneDaySecond;
    std::int64_t end = midnight - offset(midnight - offset(seconds));
    while (TimeHelper::IsSameDay(seconds, end)) end += 1800;
    return end;
}

}  // namespace Hotfix
