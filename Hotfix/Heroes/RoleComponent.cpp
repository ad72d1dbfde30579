/*
 * Turns the server's hero pushes into a keyed list of records and answers queries on it. A push
 * reaches UpdateRolesData through the message handler at the end; queries filter or sort copies of
 * the list, some of them with a temporary slot as the condition. The component creates the
 * records, disposes those that the server removes, and disposes the rest together with itself. The
 * components for upgrades, stars and classes live exactly as long as it does.
 */
#include "Hotfix/Heroes/RoleComponent.h"

#include "Hotfix/Config/ConfigComponent.h"
#include "Hotfix/Core/Game.h"
#include "Hotfix/Heroes/CreatureDataComponent.h"
#include "Hotfix/Heroes/HeroSort.h"
#include "Hotfix/Heroes/RoleClassComponent.h"
#include "Hotfix/Heroes/RoleStarComponent.h"
#include "Hotfix/Heroes/RoleUpgradeComponent.h"
#include "Hotfix/Proto/heroes.pb.h"
#include "Hotfix/UI/UIEventComponent.h"

namespace Hotfix {

void RoleComponent::Awake() {
    Game::Scene().AddComponent<RoleUpgradeComponent>();
    Game::Scene().AddComponent<RoleStarComponent>();
    Game::Scene().AddComponent<RoleClassComponent>();
}

void RoleComponent::Dispose() {
    // A second call must not remove the three components again.
    if (IsDisposed()) return;
    Component::Dispose();
    // Walks over a copy of the list. The list itself holds raw pointers, so it is cleared as soon
    // as the records are disposed.
    for (CreatureData* role : GetRoleList()) role->Dispose();
    roleInfoDatas.Clear();
    Game::Scene().RemoveComponent<RoleUpgradeComponent>();
    Game::Scene().RemoveComponent<RoleStarComponent>();
    Game::Scene().RemoveComponent<RoleClassComponent>();
}

void RoleComponent::UpdateRolesData(const Repeated<role_info>& roles) {
    bool changed = false;
    for (const role_info& info : roles) {
        CreatureData* role = GetCreatureData(info.sid());
        // An unknown sid without a tid fits none of the branches and is ignored. If a new sid
        // comes twice in one push, the first entry creates the hero and the second updates it.
        if (role && info.tid() != 0) {
            role->DataComponent().UpdateFromServer(info);
        } else if (role) {
            // The record leaves the list first, so that a lookup made during its disposal can't
            // return it.
            roleInfoDatas.Remove(info.sid());
            role->Dispose();
            changed = true;
        } else if (info.tid() != 0) {
            role = &ComponentFactory::CreateData<CreatureData>(info.sid(),
                                                               int{CreatureData::CREATURE_TYPE_ROLE});
            // Filled before it joins the list, so that a lookup can't find a hero without data.
            role->DataComponent().InitByRoleInfo(info);
            roleInfoDatas.Add(info.sid(), role);
            changed = true;
        }
    }
    // Raised after the loop, so that listeners see the list with the whole push applied.
    if (changed) UIEventComponent::Instance().Invoke(EventIdType::UPDATE_ROLE);
}

CreatureData* RoleComponent::GetCreatureDataByTid(int tid) const {
    const Roles& all = roleInfoDatas.Values();
    // Heroes may share a tid; the first one in list order wins.
    const auto found = std::ranges::find(all, tid, &CreatureData::Tid);
    return found == all.end() ? nullptr : *found;
}

template <class Condition>
RoleComponent::Roles RoleComponent::Where(const Condition& condition) const {
    Roles found;
    std::ranges::copy_if(roleInfoDatas.Values(), std::back_inserter(found),
                         [&condition](const CreatureData* role) { return condition(*role); });
    return found;
}

RoleComponent::Roles RoleComponent::GetRoleListDefault() const {
    Roles all = GetRoleList();
    SortHelper::Sort(all, SortHelper::SortRoleDefault);
    return all;
}

RoleComponent::Roles RoleComponent::GetRoleListInComposeView(const std::vector<int>& qualities,
                                                             int raceId) const {
    // An empty list of qualities matches no hero, so the result is empty too.
    Roles all = Where([&](const CreatureData& role) {
        return !RoleHelper::IsRoleInTeam(role) &&
               std::ranges::count(qualities, role.GetByKey(AttrKeyDefine::QUALITY)) > 0 &&
               (raceId == 0 || role.GetByKey(AttrKeyDefine::ELE) == raceId);
    });
    SortHelper::Sort(all, SortHelper::SortRoleInComposeView);
    return all;
}

RoleComponent::Roles RoleComponent::GetRolesByTidAndStar(int tid, int star) const {
    StarRiseSlotData slot;
    // Index 0 and count 1 are mere fillers here: Accepts reads only the type, the value that
    // belongs to it, and the star.
    slot.SetByRole(0, tid, star, 1);
    return Where([&slot](const CreatureData& role) { return slot.Accepts(role); });
}

RoleComponent::Roles RoleComponent::GetRolesByRaceAndStar(int ele, int star) const {
    StarRiseSlotData slot;
    slot.SetByRace(0, ele, star, 1);
    return Where([&slot](const CreatureData& role) { return slot.Accepts(role); });
}

RoleComponent::Roles RoleComponent::GetRolesByBaseClassAndStar(int classId, int star) const {
    StarRiseSlotData slot;
    // Matches the class in the hero's prototype, so a hero that has changed its class still counts
    // under its base class.
    slot.SetByClass(0, classId, star, 1);
    return Where([&slot](const CreatureData& role) { return slot.Accepts(role); });
}

RoleComponent::Roles RoleComponent::GetRolesByFilter(const std::set<std::string>& filterSids) const {
    return Where([&](const CreatureData& role) { return !filterSids.contains(role.Sid); });
}

RoleComponent::Roles RoleComponent::FiltRoleListByRace(Roles tarList, int race) {
    if (race == 0) return tarList;
    std::erase_if(tarList,
                  [race](const CreatureData* role) { return role->GetByKey(AttrKeyDefine::ELE) != race; });
    return tarList;
}

// Works on its own slots, so counting NeedNum down changes nothing outside. With a main slot for 1
// hero and a second slot for 2 of the same tid and star, three such heroes bring both to 0, while
// two leave the second at 1 and the result is false.
bool RoleComponent::CanFuse(const role_fuse& info) const {
    std::vector<StarRiseSlotData> slots;
    RoleFuseHelper::FillSlotDatas(info, slots);
    if (slots.empty()) return false;
    for (const CreatureData* role : roleInfoDatas.Values()) {
        // FillSlotDatas puts the slots for particular heroes before those for an element, so a
        // hero that fits both pays for the stricter one first.
        const auto slot = std::ranges::find_if(
            slots, [role](const StarRiseSlotData& each) { return each.NeedNum > 0 && each.Accepts(*role); });
        if (slot != slots.end()) --slot->NeedNum;
    }
    return std::ranges::all_of(slots, [](const StarRiseSlotData& slot) { return slot.NeedNum < 1; });
}

void RoleUpdate_MsgHandler::Run(std::shared_ptr<const update_role_s2c> message) {
    RoleComponent::Instance().UpdateRolesData(message->roles());
}

}  // namespace Hotfix
