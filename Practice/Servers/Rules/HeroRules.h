#pragma once

#include "Hotfix/Config/Rows/Heroes.h"
#include "Practice/Servers/Rules/Possessions.h"

namespace Practice {

// What the practice game server answers when a player improves his heroes. What changed is in the
// possessions' next pushes, which go out before the reply.
class HeroRules {
public:
    HeroRules(Model::ConfigTables& tables, Possessions& player) : tables(tables), player(player) {}

    Hotfix::upgrade_level_s2c Answer(const Hotfix::upgrade_level_c2s& request);
    Hotfix::upgrade_star_s2c Answer(const Hotfix::upgrade_star_c2s& request);
    Hotfix::role_upgrade_grade_s2c Answer(const Hotfix::role_upgrade_grade_c2s& request);
    Hotfix::role_compose_s2c Answer(const Hotfix::role_compose_c2s& request);
    Hotfix::change_role_classid_s2c Answer(const Hotfix::change_role_classid_c2s& request);
    Hotfix::reset_role_classid_s2c Answer(const Hotfix::reset_role_classid_c2s& request);

private:
    // Takes the heroes that a star costs; false, and nobody is taken, when they aren't what it asks for. The
    // hero that is raised can't pay for itself.
    template <class Request>
    bool PayHeroes(const Hotfix::role_star& costs, const Request& request, const std::string& raised);
    int LvLimit(const Hotfix::role_info& hero) const;

    Model::ConfigTables& tables;
    Possessions& player;
};

}  // namespace Practice
