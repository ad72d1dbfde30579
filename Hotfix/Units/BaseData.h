#pragma once

#include "Hotfix/Core/LogicLayer.h"

namespace Hotfix {

// The base of everything that the server keeps for the player and names by a text id:
// ComponentFactory::CreateData makes it. Others hold a record by Ref or by its Sid: a push may dispose it at
// any time.
class BaseData : public Entity {
public:
    std::string Sid;
};

}  // namespace Hotfix
