#pragma once

#include "Hotfix/Config/Rows/Heroes.h"
#include "Practice/Servers/Player.h"

namespace Practice {

// The heroes that a request offers for a star or a fusion.
struct OfferedHeroes {
    template <class Request>
    explicit OfferedHeroes(const Request& request)
        : main(request.main_role_id()),
          ofKind(request.role_ids().begin(), request.role_ids().end()),
          any(request.role_any_ids().begin(), request.role_any_ids().end()) {}

    std::string main;
    std::vector<std::string> ofKind, any;
};

// Takes them, or refuses the request when they aren't what the star costs. The hero that is raised can't pay
// for itself. The player gets back what their levels had cost.
void PayHeroes(Player& player, const Hotfix::role_star& costs, const OfferedHeroes& offered,
               Player::Rewards* rewards, const std::string& raised = {});

}  // namespace Practice
