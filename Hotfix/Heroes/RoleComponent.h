#pragma once

#include <set>

#include "Hotfix/Heroes/CreatureData.h"
#include "Hotfix/Heroes/RoleFuseHelper.h"
#include "Hotfix/Net/MessageHandler.h"
#include "Hotfix/Proto/Repeated.h"

namespace Hotfix {

class role_info;
class update_role_s2c;

// The player's heroes by sid, in the order in which the server has sent them. A push may remove any of them:
// across frames and waits, keep a hero's Sid or a Ref.
class RoleComponent : public Component, public Singleton<RoleComponent> {
public:
    void Awake();
    void Dispose() override;

    // Adds new heroes, updates known ones, and removes those without a `tid`. If any were added or removed,
    // it raises "UpdateRole" on the window bus once. Changes of single heroes raise events of their own.
    void UpdateRolesData(const Repeated<role_info>& roles);

    // Returns null if the player doesn't have the hero.
    CreatureData* GetCreatureData(const std::string& sid) const { return roleInfoDatas.Get(sid); }
    CreatureData* GetCreatureDataByTid(int tid) const;
    int GetRoleCount() const { return roleInfoDatas.Count(); }

    // The lists are copies, which the caller may keep and sort.
    using Roles = std::vector<CreatureData*>;
    Roles GetRoleList() const { return roleInfoDatas.Values(); }
    // Sorted by quality, star and level, highest first.
    Roles GetRoleListDefault() const;
    Roles GetRoleListInComposeView(const std::vector<int>& qualities, int raceId) const;
    Roles GetRolesByTidAndStar(int tid, int star) const;
    Roles GetRolesByRaceAndStar(int ele, int star) const;  // 0: any
    Roles GetRolesByBaseClassAndStar(int classId, int star) const;
    // Returns all heroes except these.
    Roles GetRolesByFilter(const std::set<std::string>& filterSids) const;
    static Roles FiltRoleListByRace(Roles tarList, int race);  // 0: all

    // Returns true if the player's heroes, including those in teams, can pay for a recipe. Assigns each hero
    // to the first slot that accepts it, so the server may decide otherwise.
    bool CanFuse(const role_fuse& info) const;

private:
    template <class Condition>
    Roles Where(const Condition& condition) const;

    Model::ListMap<std::string, CreatureData*> roleInfoDatas;
};

class RoleUpdate_MsgHandler : public AMHandler<update_role_s2c> {
    void Run(std::shared_ptr<const update_role_s2c> message) override;
};

}  // namespace Hotfix
