/*
 * Registers the red dot for draws, which is lit by asking the server for a free draw, and the two
 * windows of the feature: the pools and the result.
 */
#include "Hotfix/Core/Register.h"

#include "Hotfix/Draws/PrizeDrawHelper.h"
#include "Hotfix/Draws/Windows/UIPrizeDrawComponent.h"
#include "Hotfix/Draws/Windows/UIPrizeDrawResultComponent.h"
#include "Hotfix/Widgets/RedDotDataManager.h"

namespace Hotfix {

void RegisterDraws(Framework::Registry& registry) {
    registry.Put(RedDotEntry{RedDotDefine::TYPE_PRIZEDRAW, [] { return PrizeDrawHelper::HasFree(); }});

    AddWindow<UIPrizeDrawComponent>(
        registry, {.covers = Covers::World, .blackBg = false, .with = {"UITopInformation"}});
    AddWindow<UIPrizeDrawResultComponent>(registry);
}

}  // namespace Hotfix
