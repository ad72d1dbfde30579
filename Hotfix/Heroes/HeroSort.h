#pragma once

#include "Hotfix/Config/Rows/Heroes.h"
#include "Hotfix/Core/SortHelper.h"
#include "Hotfix/Heroes/RoleHelper.h"

namespace Hotfix::SortHelper {

// Lists of heroes: by quality, star, level and element, highest first.
inline auto SortRoleDefault(const CreatureData& role) { return Descending(role.SortWeight); }
// Formations: by level first.
inline auto SortRoleTeamDefault(const CreatureData& role) { return Descending(role.SortTeamWeight); }

// Heroes to be consumed: least valuable first.
inline auto SortRoleInComposeView(const CreatureData& role) {
    return std::tuple(role.Quality, role.Star, role.Level, role.Ele, role.Tid());
}

// Heroes for automatic selection: those in a team come last.
inline auto SortRolesByTeamAndLevel(const CreatureData& role) {
    return std::tuple(RoleHelper::IsRoleInTeam(role), Descending(role.Level));
}
inline auto SortRolesByTeamAndLevel2(const CreatureData& role) {
    return std::tuple(RoleHelper::IsRoleInTeam(role), role.Level);
}

inline auto SortRoleProtoDefault(const role_proto& role) {
    return std::tuple(role.quality, role.star, role.Id);
}
inline auto SortFuseRole(const role_fuse& recipe) { return recipe.sort_id; }

}  // namespace Hotfix::SortHelper
