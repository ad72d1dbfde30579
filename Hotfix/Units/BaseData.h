#pragma once

#include "Hotfix/Core/LogicLayer.h"

namespace Hotfix {

// The base class of all records that the server stores for the player and identifies by a string. Created by
// ComponentFactory::CreateData. A push may dispose a record at any time, so refer to it by Ref or Sid.
class BaseData : public Entity {
public:
    std::string Sid;
};

}  // namespace Hotfix
