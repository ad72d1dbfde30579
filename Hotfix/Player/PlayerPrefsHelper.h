#pragma once

#include <string>

#include "Hotfix/Core/LogicStatic.h"
#include "Model/Core/PlayerPrefsHelper.h"

namespace Hotfix {

using Model::PlayerPrefsDefine;
using Model::PlayerPrefsHelper;

// The current account and game server. Set by the login to the game server.
struct AccountHelper {
    inline static LogicStatic<std::string> AccountId;
    inline static LogicStatic<int> ServerAccountId;
    inline static LogicStatic<int> CurrentServerId;
    inline static LogicStatic<std::string> LoginChannel{"none"};
};

}  // namespace Hotfix
