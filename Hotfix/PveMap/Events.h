/*
 * Declares the events about PvE nodes. They carry pointers, so the forward declaration of
 * PveMapNode is enough.
 */
#pragma once

#include "Hotfix/Core/EventIdType.h"

namespace Hotfix {

class PveMapNode;

namespace EventIdType {

inline constexpr Event<std::vector<PveMapNode*>> PVE_NODE_STATE_CHANGE{"pve_node_state_change"};
inline constexpr Event<PveMapNode*> PVE_NODE_TRIGGERED{"pve_node_triggered"};

}  // namespace EventIdType
}  // namespace Hotfix
