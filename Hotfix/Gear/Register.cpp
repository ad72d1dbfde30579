/*
 * Registers the windows for equipment, artifacts and summoners with the framework and sets how
 * they open and close. Other code then opens them by name, for example as UIEquipView or
 * UIArtifactInfo.
 */
#include "Hotfix/Core/Register.h"
#include "Hotfix/Gear/Windows/UIArtifactViewComponent.h"
#include "Hotfix/Gear/Windows/UIEquipViewComponent.h"
#include "Hotfix/Gear/Windows/UIGearInfoComponent.h"
#include "Hotfix/Gear/Windows/UIGearSelectComponent.h"
#include "Hotfix/Gear/Windows/UISummonerCompoundComponent.h"
#include "Hotfix/Gear/Windows/UISummonerViewComponent.h"

namespace Hotfix {

void RegisterGear(Framework::Registry& registry) {
    AddWindow<UIEquipInfoComponent>(registry, {.opens = Opens::WithBounce, .closesOnBlackClick = true});
    AddWindow<UIArtifactInfoComponent>(registry, {.opens = Opens::WithBounce, .closesOnBlackClick = true});
    AddWindow<UISummonerInfoComponent>(registry, {.closesOnBlackClick = true});
    AddWindow<UIEquipSelectComponent>(registry, {.closesOnBlackClick = true});
    AddWindow<UIArtifactSelectComponent>(registry, {.closesOnBlackClick = true});
    AddWindow<UISummonerSelectComponent>(registry, {.closesOnBlackClick = true});
    // No closesOnBlackClick here: the window handles blackBtn itself, because Leave must first ask
    // the player about enchant attributes that haven't been saved.
    AddWindow<UIEquipViewComponent>(registry);
    AddWindow<UIEquipStarComponent>(registry, {.closesOnBlackClick = true});
    AddWindow<UIArtifactViewComponent>(registry, {.closesOnBlackClick = true});
    AddWindow<UISummonerCompoundComponent>(registry, {.closesOnBlackClick = true});
    AddWindow<UISummonerViewComponent>(registry, {.closesOnBlackClick = true});
}

}  // namespace Hotfix
