/*
 * Keeps which piece a hero wears on which part and adds up what the gear gives him. RefreshEquips
 * stores the sids and derives the suit bonuses from them, while the sum and the list of pieces are
 * worked out on request by looking the sids up in the bag. So suitAttrs stays as it was at the
 * last RefreshEquips, even if a piece changes in the bag afterwards.
 */
#include "Hotfix/Gear/RoleEquipDataComponent.h"

#include "Hotfix/Config/ConfigComponent.h"
#include "Hotfix/Core/Arithmetic.h"
#include "Hotfix/Gear/EquipComponent.h"
#include "Hotfix/Gear/GearRules.h"
#include "Hotfix/Proto/gear.pb.h"

namespace Hotfix {

void RoleEquipDataComponent::RefreshEquips(const Repeated<equiped_info>& infos) {
    equips.Clear();
    for (const equiped_info& info : infos) equips.Set(info.pos(), info.equip_sid());
    std::vector<int> tids;
    // GetRoleEquips reads equips, so this must follow the loop above. A piece missing from the bag
    // doesn't count towards its suit.
    for (const EquipData* equip : GetRoleEquips()) tids.push_back(equip->Tid);
    suitAttrs = GearRules(ConfigComponent::Tables()).SuitAttrs(tids);
}

bool RoleEquipDataComponent::CheckEquipChange(const Repeated<equiped_info>& infos) const {
    // A part without an entry counts as changed, even if its new sid is empty. Parts that infos
    // leaves out aren't compared.
    return std::ranges::any_of(infos, [this](const equiped_info& info) {
        return !equips.ContainsKey(info.pos()) || equips.Get(info.pos()) != info.equip_sid();
    });
}

std::int64_t RoleEquipDataComponent::GetFinalAttrValue(int key) const {
    std::int64_t sum = 0;
    for (const EquipData* equip : GetRoleEquips()) sum = Arithmetic::Add(sum, equip->GetFinalAttrValue(key));
    for (const RowList& bonuses : suitAttrs.Values()) sum = Arithmetic::Add(sum, SumOf(bonuses, key));
    return sum;
}

bool RoleEquipDataComponent::IsNoEquip() const {
    return std::ranges::all_of(equips.Values(), [](const std::string& sid) { return sid.empty(); });
}

std::vector<EquipData*> RoleEquipDataComponent::GetRoleEquips() const {
    std::vector<EquipData*> worn;
    for (const std::string& sid : equips.Values()) {
        if (EquipData* equip = EquipComponent::Instance().Get(sid)) worn.push_back(equip);
    }
    return worn;
}

void RoleEquipDataComponent::Dispose() {
    if (IsDisposed()) return;
    Component::Dispose();
    equips.Clear();
    suitAttrs.Clear();
}

}  // namespace Hotfix
