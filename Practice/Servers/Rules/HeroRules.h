#pragma once

#include "Hotfix/Config/Rows/Heroes.h"
#include "Practice/Servers/Player.h"

namespace Practice {

// The heroes that a request wants to consume for a star or a fusion.
struct OfferedHeroes {
    template <class Request>
    explicit OfferedHeroes(const Request& request)
        : main(request.main_role_id()),
          ofKind(request.role_ids().begin(), request.role_ids().end()),
          any(request.role_any_ids().begin(), request.role_any_ids().end()) {}

    std::string main;
    std::vector<std::string> ofKind, any;
};

// Removes the offered heroes, and returns what their levels have cost. Refuses the request if they aren't
// what the star costs, or include the upgraded hero.
void PayHeroes(Player& player, const Hotfix::role_star& costs, const OfferedHeroes& offered,
               Player::Rewards* rewards, const std::string& raised = {});

}  // namespace Practice
