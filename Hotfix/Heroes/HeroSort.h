#pragma once

#include "Hotfix/Config/Rows/Heroes.h"
#include "Hotfix/Core/SortHelper.h"
#include "Hotfix/Heroes/RoleHelper.h"

namespace Hotfix::SortHelper {

// Hero lists: quality, then star, level and element, the highest first.
inline auto SortRoleDefault(const CreatureData& role) { return Descending(role.SortWeight); }
// Formations: level first.
inline auto SortRoleTeamDefault(const CreatureData& role) { return Descending(role.SortTeamWeight); }

// Heroes to be given up: the least valuable first.
inline auto SortRoleInComposeView(const CreatureData& role) {
    return std::tuple(role.Quality, role.Star, role.Level, role.Ele, role.Tid());
}

// To fill slots by itself: nobody out of a team as long as there are others.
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
