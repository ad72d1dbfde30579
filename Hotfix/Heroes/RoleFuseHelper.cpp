/*
 * Translates the cost rows of star upgrades and fusions into slots, and matches the player's
 * heroes to them. FillSlotDatas builds the slots, AutoFill then picks heroes for those that name a
 * particular one, and CanFill tells if a slot can still be completed. Slots hold the sids of the
 * chosen heroes, not pointers, and a hero may be in only one slot at a time.
 */
#include "Hotfix/Heroes/RoleFuseHelper.h"

#include "Hotfix/Config/ConfigComponent.h"
#include "Hotfix/Config/RowLists.h"
#include "Hotfix/Heroes/HeroSort.h"
#include "Hotfix/Heroes/RoleComponent.h"
#include "Hotfix/Heroes/RoleHelper.h"

namespace Hotfix {

bool StarRiseSlotData::Accepts(const CreatureData& role) const {
    if (role.GetByKey(AttrKeyDefine::STAR) != Star) return false;
    switch (Type) {
        case TYPE_ROLE:
            return role.Tid() == Tid;
        case TYPE_RACE:
            return Race == 0 || role.GetByKey(AttrKeyDefine::ELE) == Race;
        case TYPE_CLASS:
            return ConfigComponent::GetOrEmpty<role_proto>(role.Tid()).role_class == ClassId;
    }
    // A slot that was not set up has type 0 and accepts no hero.
    return false;
}

void StarRiseSlotData::SetByRole(int slotIndex, int tid, int star, int num) {
    Tid = tid;
    Set(slotIndex, TYPE_ROLE, star, num);
}

void StarRiseSlotData::SetByRace(int slotIndex, int race, int star, int num) {
    Race = race;
    Set(slotIndex, TYPE_RACE, star, num);
}

void StarRiseSlotData::SetByClass(int slotIndex, int classId, int star, int num) {
    ClassId = classId;
    Set(slotIndex, TYPE_CLASS, star, num);
}

void StarRiseSlotData::Set(int slotIndex, int type, int star, int num) {
    SlotIndex = slotIndex;
    Type = type;
    Star = star;
    NeedNum = num;
    // A new list detaches this slot from its earlier copies, which keep sharing the old one.
    Sids = std::make_shared<std::vector<std::string>>();
}

std::vector<const role_fuse*> RoleFuseHelper::GetRoleFuses(int race) {
    std::vector<const role_fuse*> recipes;
    for (const role_fuse* recipe : ConfigComponent::GetAll<role_fuse>()) {
        if (race == 0 || ConfigComponent::GetOrEmpty<role_proto>(recipe->role_id).ele == race) {
            recipes.push_back(recipe);
        }
    }
    SortHelper::Sort(recipes, SortHelper::SortFuseRole);
    return recipes;
}

void RoleFuseHelper::FillSlotDatas(const role_fuse& info, std::vector<StarRiseSlotData>& list) {
    list.clear();
    const role_star* row = RoleHelper::GetRoleStarInfo(info.role_id, info.star);
    if (!row || row->role_main_cost.empty()) return;
    // Shortened on a copy, because the table row is shared with all other readers.
    role_star costs = *row;
    costs.role_main_cost.resize(1);  // only one hero is upgraded
    FillSlotDatas(costs, list);
}

void RoleFuseHelper::FillSlotDatas(const role_star& costs, std::vector<StarRiseSlotData>& list) {
    list.clear();
    const auto place = [&list] {
        list.emplace_back();
        return static_cast<int>(list.size()) - 1;
    };
    for (const auto& row : costs.role_main_cost) {
        const int index = place();
        // A row is {tid, star}, and each one asks for a single hero. Only the first row gives the
        // main slot.
        list.back().SetByRole(index, At(row, 0), At(row, 1), 1);
        list.back().IsMain = index == 0;
    }
    for (const auto& row : costs.role_second_cost) {
        const int index = place();
        // A row is {tid, star, count}; in the loop below, an element takes the place of the tid.
        list.back().SetByRole(index, At(row, 0), At(row, 1), At(row, 2));
    }
    for (const auto& row : costs.role_any_cost) {
        const int index = place();
        list.back().SetByRace(index, At(row, 0), At(row, 1), At(row, 2));
    }
}

namespace {

bool IsInAnySlot(const std::vector<StarRiseSlotData>& slots, const std::string& sid) {
    // Dereferences every list, so each slot must have gone through one of the SetBy functions.
    return std::ranges::any_of(
        slots, [&](const StarRiseSlotData& slot) { return std::ranges::count(*slot.Sids, sid) > 0; });
}

}  // namespace

// The slots are const, yet their lists are reached through shared pointers: the picks show up in
// every copy of a slot.
void RoleFuseHelper::AutoFill(const std::vector<StarRiseSlotData>& slots) {
    for (const StarRiseSlotData& slot : slots) {
        if (slot.Type != StarRiseSlotData::TYPE_ROLE) continue;
        auto roles = RoleComponent::Instance().GetRolesByTidAndStar(slot.Tid, slot.Star);
        if (slot.IsMain) {
            SortHelper::Sort(roles, SortHelper::SortRolesByTeamAndLevel);
        } else {
            SortHelper::Sort(roles, SortHelper::SortRolesByTeamAndLevel2);
        }
        for (const CreatureData* role : roles) {
            // Leaving the loop at the first hero in a team relies on the sort order placing such
            // heroes last.
            if (RoleHelper::IsRoleInTeam(*role) || slot.SelectCount() >= slot.NeedNum) break;
            // Several slots may ask for the same tid and star. This check keeps one hero from
            // paying for two of them.
            if (!IsInAnySlot(slots, role->Sid)) slot.Sids->push_back(role->Sid);
        }
    }
}

bool RoleFuseHelper::CanFill(const StarRiseSlotData& slot, const std::vector<StarRiseSlotData>& slots) {
    // Heroes in a team count as free here, although AutoFill doesn't pick them.
    const auto isFree = [&](const CreatureData* role) {
        return slot.Accepts(*role) && !IsInAnySlot(slots, role->Sid);
    };
    const auto free = std::ranges::count_if(RoleComponent::Instance().GetRoleList(), isFree);
    // With 1 hero chosen and 3 needed, two free ones are enough. A full slot passes even with none
    // free.
    return slot.SelectCount() + free >= slot.NeedNum;
}

}  // namespace Hotfix
