#include "Hotfix/Core/Register.h"
#include "Hotfix/Access/RedDotDataManager.h"
#include "Hotfix/Bag/ItemComponent.h"
#include "Hotfix/Bag/Windows/UIRewardComponent.h"
#include "Hotfix/Core/EventIdType.h"
#include "Hotfix/Proto/items.pb.h"

namespace Hotfix {

void RegisterBag(Framework::Registry& registry) {
    registry.Add<Item_MsgHandler>();
    registry.Put(RedDotEntry{RedDotDefine::TYPE_BAG,
                             [] { return ItemComponent::Instance().HasCanComposeChipItem(); },
                             {EventIdType::CHIP_DATA_CHANGE}});

    AddWindow<UIRewardComponent>(
        registry, {.opens = Opens::WithBounce, .closesOnBlackClick = true, .waitsItsTurn = true});
}

}  // namespace Hotfix
