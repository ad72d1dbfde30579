#pragma once

#include <functional>
#include <string>
#include <string_view>

#include "Engine/Async/Task.h"

namespace Hotfix {

// Evaluates the conditions of tables: "3(101)", or several of them joined by "&" (all must be true) or "|"
// (one must be true). A condition with both is split at "&" only. `condAction` knows what a type means; it is
// called from left to right until the result is known. An empty condition is true.
//
// Throws std::invalid_argument if a condition is malformed.
class ConditionHelper {
public:
    using Check = std::function<bool(int type, std::string argument)>;
    using AsyncCheck = std::function<Engine::Task<bool>(int type, std::string argument)>;

    static bool Decide(std::string_view condition, const Check& condAction);
    static Engine::Task<bool> AsyncDecide(std::string condition, AsyncCheck condAction);
};

}  // namespace Hotfix
