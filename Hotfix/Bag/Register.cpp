/*
 * Makes the bag known to the framework by adding its message handler, its red dot and its windows
 * to the given registry. Nothing is opened here; other code later refers to the windows by name,
 * such as "UIBag".
 */
#include "Hotfix/Core/Register.h"
#include "Hotfix/Bag/ItemComponent.h"
#include "Hotfix/Bag/Windows/UIBagComponent.h"
#include "Hotfix/Bag/Windows/UIItemInfoComponent.h"
#include "Hotfix/Bag/Windows/UIItemListTipComponent.h"
#include "Hotfix/Bag/Windows/UIItemObtainWayComponent.h"
#include "Hotfix/Bag/Windows/UIItemSelectComponent.h"
#include "Hotfix/Bag/Windows/UIItemSellComponent.h"
#include "Hotfix/Bag/Windows/UIItemUseComponent.h"
#include "Hotfix/Bag/Windows/UIRewardComponent.h"
#include "Hotfix/Bag/Windows/UITopInformationComponent.h"
#include "Hotfix/Core/EventIdType.h"
#include "Hotfix/Proto/items.pb.h"
#include "Hotfix/Widgets/RedDotDataManager.h"

namespace Hotfix {

void RegisterBag(Framework::Registry& registry) {
    registry.Add<Item_MsgHandler>();
    // The lambda fetches ItemComponent when it is called, not while registering. UIBagComponent
    // attaches the same TYPE_BAG to its tab with fragments.
    registry.Put(RedDotEntry{RedDotDefine::TYPE_BAG,
                             [] { return ItemComponent::Instance().HasCanComposeChipItem(); },
                             {EventIdType::CHIP_DATA_CHANGE}});

    // Options that aren't named keep their defaults. The named ones must stay in the order in
    // which the struct declares them, or this doesn't compile.
    AddWindow<UIRewardComponent>(registry,
                                 {.opens = Opens::WithBounce, .closesOnBlackClick = true, .queued = true});
    // The three steps match the branches of UIBagComponent::OnAsyncLoad: frame, tabs, list. Change
    // both together, as a step beyond the third would run the list branch again.
    AddWindow<UIBagComponent>(registry, {.covers = Covers::World,
                                         .blackBg = false,
                                         .asyncSteps = 3,
                                         .with = {"UIBlurBg", "UIQuickBar", "UITopInformation"}});
    AddWindow<UIItemInfoComponent>(registry, {.opens = Opens::WithBounce, .closesOnBlackClick = true});
    AddWindow<UIItemListTipComponent>(registry, {.opens = Opens::WithBounce, .blackBg = false});
    AddWindow<UIItemObtainWayComponent>(registry);
    AddWindow<UIItemSelectComponent>(registry, {.closesOnBlackClick = true});
    AddWindow<UIItemSellComponent>(registry, {.opens = Opens::WithBounce, .closesOnBlackClick = true});
    AddWindow<UIItemUseComponent>(registry, {.closesOnBlackClick = true});
    AddWindow<UITopInformationComponent>(registry, {.blackBg = false});
}

}  // namespace Hotfix
