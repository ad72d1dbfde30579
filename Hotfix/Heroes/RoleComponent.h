#pragma once

#include <set>

#include "Hotfix/Heroes/CreatureData.h"
#include "Hotfix/Heroes/RoleFuseHelper.h"
#include "Hotfix/Net/MessageHandler.h"
#include "Hotfix/Proto/Repeated.h"

namespace Hotfix {

class role_info;
class update_role_s2c;

// The player's heroes by the server's id, in the order in which they came. A push may take any of them away:
// across a frame or a wait keep a hero's Sid, or a Ref.
class RoleComponent : public Component, public Singleton<RoleComponent> {
public:
    void Awake();
    void Dispose() override;

    // New heroes join, known ones change, those without a `tid` go. Raises "UpdateRole" on the window bus
    // once when heroes came or went; the changes of single heroes raise events of their own.
    void UpdateRolesData(const Repeated<role_info>& roles);

    // None when the player doesn't have it.
    CreatureData* GetCreatureData(const std::string& sid) const { return roleInfoDatas.Get(sid); }
    CreatureData* GetCreatureDataByTid(int tid) const;
    int GetRoleCount() const { return roleInfoDatas.Count(); }

    // Lists for the caller to keep and sort.
    using Roles = std::vector<CreatureData*>;
    Roles GetRoleList() const { return roleInfoDatas.Values(); }
    // The strongest by quality, star and level first.
    Roles GetRoleListDefault() const;
    Roles GetRoleListInComposeView(const std::vector<int>& qualities, int raceId) const;
    Roles GetRolesByTidAndStar(int tid, int star) const;
    Roles GetRolesByRaceAndStar(int ele, int star) const;  // 0: any
    Roles GetRolesByBaseClassAndStar(int classId, int star) const;
    // All but these.
    Roles GetRolesByFilter(const std::set<std::string>& filterSids) const;
    static Roles FiltRoleListByRace(Roles tarList, int race);  // 0: all

    // Whether the player's heroes, those in teams too, pay for a recipe. Each goes to the first place where
    // it fits; the server has the last word.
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
