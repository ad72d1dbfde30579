#pragma once

#include "Hotfix/Core/EventIdType.h"
#include "Model/UI/UIEventComponent.h"

namespace Hotfix {

using Model::UIEventComponent;

}  // namespace Hotfix
