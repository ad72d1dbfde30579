#pragma once

#include "Hotfix/Core/EventIdType.h"
#include "Hotfix/Tavern/PubComponent.h"

namespace Hotfix {

enum class PubChange { Loaded, Added, Refreshed, Locked, Started, Removed };

namespace EventIdType {

// The change and the affected bounties. The list is empty if all bounties were replaced or one was removed.
inline constexpr WindowEvent<PubChange, std::vector<PubTask>> PUB_TASK_CHANGE{"pub_task_change"};

}  // namespace EventIdType
}  // namespace Hotfix
