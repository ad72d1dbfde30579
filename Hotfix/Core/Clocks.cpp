#include "Hotfix/Core/Clocks.h"

#include "Engine/Core/Application.h"
#include "Model/Core/Game.h"
#include "Model/Core/TimerComponent.h"

namespace Hotfix {

std::int64_t Clocks::EndOfDay(std::int64_t seconds) {
    const auto offset = [](std::int64_t time) {
        return Engine::Application::Current().clock.LocalOffset(time);
    };
    const std::int64_t midnight = GetZeroTimeSeconds(seconds + offset(seconds)) + OneDaySecond;
    std::int64_t end = midnight - offset(midnight - offset(seconds));
    // If the clocks are set forward at midnight, the new day begins later.
    while (IsSameDay(seconds, end)) end += 1800;
    return end;
}

Model::TimerComponent& Clocks::Timer() { return *Model::Game::Scene().GetComponent<Model::TimerComponent>(); }

}  // namespace Hotfix
