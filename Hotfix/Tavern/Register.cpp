/*
 * Registers the tavern's red dot and its three windows with their opening options.
 */
#include "Hotfix/Core/Register.h"

#include "Hotfix/Tavern/Windows/UIPubComponent.h"
#include "Hotfix/Tavern/Windows/UIPubTaskComponent.h"
#include "Hotfix/Widgets/RedDotDataManager.h"

namespace Hotfix {

void RegisterTavern(Framework::Registry& registry) {
    // The lambda puts off the call to Instance until the dot is checked, so the component isn't
    // needed during registration. The check is a coroutine, as it may have to load the list first.
    registry.Put(RedDotEntry{RedDotDefine::TYPE_PUB, [] { return PubComponent::Instance().HasFinishPub(); }});

    AddWindow<UIPubComponent>(registry, {.covers = Covers::World,
                                         .blackBg = false,
                                         .asyncSteps = 3,
                                         .with = {"UIBlurBg", "UIBottomBackBar", "UITopInformation"}});
    AddWindow<UIPubTaskComponent>(registry, {.opens = Opens::WithBounce});
    AddWindow<UIPubTaskViewComponent>(registry, {.opens = Opens::WithBounce, .closesOnBlackClick = true});
}

}  // namespace Hotfix
