#pragma once

#include <functional>
#include <string>
#include <string_view>

#include "Engine/Async/Task.h"

namespace Hotfix {

// The conditions that tables carry: "3(101)", several of them joined by "&" (all must hold) or by "|" (one
// must). A text uses one kind of joiner, "&" where it has both. What a type means is up to the check that the
// caller brings; it is asked from left to right, and no further than needed. An empty condition holds.
//
// A condition that isn't written so throws std::invalid_argument.
class ConditionHelper {
public:
    using Check = std::function<bool(int type, std::string argument)>;
    using AsyncCheck = std::function<Engine::Task<bool>(int type, std::string argument)>;

    static bool Decide(std::string_view condition, const Check& condAction);
    static Engine::Task<bool> AsyncDecide(std::string condition, AsyncCheck condAction);
};

}  // namespace Hotfix
