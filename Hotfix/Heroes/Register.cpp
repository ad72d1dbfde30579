#include "Hotfix/Core/Register.h"
#include "Hotfix/Core/EventIdType.h"
#include "Hotfix/Heroes/CreatureDataComponent.h"
#include "Hotfix/Heroes/ItemComponent.h"
#include "Hotfix/Heroes/NumericWatcherComponent.h"
#include "Hotfix/Heroes/PlayerComponent.h"
#include "Hotfix/Heroes/RoleClassTreeData.h"
#include "Hotfix/Heroes/RoleComponent.h"
#include "Hotfix/Heroes/UIRewardComponent.h"
#include "Hotfix/Heroes/VirtualItemBagComponent.h"
#include "Hotfix/Proto/heroes.pb.h"
#include "Hotfix/Proto/items.pb.h"
#include "Hotfix/Proto/player.pb.h"
#include "Hotfix/UI/RedDotDataManager.h"

namespace Hotfix {

void RegisterHeroes(Registry& registry) {
    registry.Add<NumericChangeEvent_NotifyWatcher>(EventIdType::NumbericChange);
    registry.Add<Player_MsgHandler>();
    registry.Add<PlayerEvent_levelchange>(EventIdType::PLAYER_LEVEL_CHANGE);
    registry.Add<Item_MsgHandler>();
    registry.Put(RedDotEntry{RedDotDefine::TYPE_BAG,
                             [] { return ItemComponent::Instance().HasCanComposeChipItem(); },
                             {EventIdType::CHIP_DATA_CHANGE}});

    AddWindow<UIRewardComponent>(
        registry, {.opens = Opens::WithBounce, .closesOnBlackClick = true, .waitsItsTurn = true});
    registry.Add<RoleUpdate_MsgHandler>();
}

}  // namespace Hotfix
