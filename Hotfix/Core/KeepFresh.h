#pragma once

#include "Engine/Async/Cancellation.h"
#include "Engine/Async/Task.h"
#include "Hotfix/Core/Lock.h"
#include "Hotfix/Core/LogicLayer.h"

namespace Hotfix {

// Loads data from the server if it is stale, and again whenever it becomes stale: a day's list, the goods of a
// shop. The first load blocks the screen, as the player waits for it; all others run in the background. After
// a failure, the next attempt follows in 5 seconds, then in 10, and so on up to a minute.
//
// Completes after the first load. The others follow until `owner` is disposed or `end` is cancelled. Windows
// and widgets use AUIBaseComponent::KeepFresh.
Engine::Task<> KeepFresh(const Component& owner, std::function<bool()> isStale,
                         std::function<Engine::Task<>(Lock)> load, Engine::CancellationToken end = {});

}  // namespace Hotfix
