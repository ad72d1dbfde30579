#include "Hotfix/Core/Register.h"
#include "Hotfix/Activities/Windows/UIActivityNumbOneComponent.h"
#include "Hotfix/Activities/Windows/UIActivityNumbTwoComponent.h"

namespace Hotfix {

void RegisterActivities(Framework::Registry& registry) {
    AddWindow<UIActivityNumbOneComponent>(registry, {.opens = Opens::WithBounce});
    AddWindow<UIActivityNumbTwoComponent>(registry, {.opens = Opens::WithBounce});
}

}  // namespace Hotfix
