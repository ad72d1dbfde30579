#pragma once

#include "Hotfix/Core/EventIdType.h"
#include "Hotfix/Tavern/PubComponent.h"

namespace Hotfix {

enum class PubChange { Loaded, Added, Refreshed, Locked, Started, Removed };

namespace EventIdType {

// What happened, and to which bounties; none of them when the whole list is new.
inline constexpr WindowEvent<PubChange, std::vector<PubTask>> PUB_TASK_CHANGE{"pub_task_change"};

}  // namespace EventIdType
}  // namespace Hotfix
