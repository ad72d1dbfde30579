/*
 * Links a node to its table rows and keeps the health of its bosses. Current and maximum health
 * are two lists of monster ids and values, matched by id and not by position. Init must run first,
 * since the other look-ups go through the rows it stores.
 */
#include "Hotfix/PveMap/PveMapNode.h"

#include "Hotfix/Config/ConfigComponent.h"
#include "Hotfix/Core/Arithmetic.h"
#include "Hotfix/PveMap/PveMapHelper.h"

namespace Hotfix {
namespace {

std::int64_t HpOf(const PveMapNode::Hps& hps, int monsterCase) {
    const auto found = std::ranges::find(hps, monsterCase, &PveMapNode::Hps::value_type::first);
    return found == hps.end() ? 0 : found->second;
}

float Fraction(std::int64_t hp, std::int64_t max) {
    // A maximum of 0, as for an unknown monster, gives 0 instead of a division by zero.
    return max > 0 ? static_cast<float>(hp) / static_cast<float>(max) : 0;
}

}  // namespace

void PveMapNode::Init(const pve_map_proto& newMap, const pve_map_node_proto& node) {
    map = &newMap;
    proto = &node;
    // An event id below 1 means no event; the null pointer makes EventType() report an empty node.
    event = node.event_id >= 1 ? &ConfigComponent::GetOrEmpty<event_proto>(node.event_id) : nullptr;
}

void PveMapNode::InitBossHp(int level) {
    if (IsBossNode()) bossHps = bossMaxHps = PveMapHelper::GetMaxBossHp(*this, level);
}

// Leaves the current health alone, so the fraction shifts: 500 of 1000 is 0.5, and 0.25 once the
// maximum is 2000. Unlike InitBossHp it doesn't test for a boss node.
void PveMapNode::UpdateMaxHp(int level) { bossMaxHps = PveMapHelper::GetMaxBossHp(*this, level); }

void PveMapNode::SetHp(int monsterCase, std::int64_t hp) {
    const auto found = std::ranges::find(bossHps, monsterCase, &Hps::value_type::first);
    // Ids that the node doesn't have are ignored; no entry is added.
    if (found != bossHps.end()) found->second = hp;
}

void PveMapNode::ClearHps() {
    for (auto& [monsterCase, hp] : bossHps) hp = 0;
}

std::int64_t PveMapNode::Total(const Hps& hps) {
    std::int64_t total = 0;
    for (const auto& [monsterCase, hp] : hps) total = Arithmetic::Add(total, hp);
    return total;
}

float PveMapNode::HpFraction(int monsterCase) const {
    return Fraction(HpOf(bossHps, monsterCase), HpOf(bossMaxHps, monsterCase));
}

float PveMapNode::HpFraction() const { return Fraction(TotalBossHp(), TotalBossMaxHp()); }

}  // namespace Hotfix
