/*
 * Connects the shops with the rest of the game by putting a message handler, red dots, a jump
 * target and windows into the registry. The lambdas run later, so the data they need is looked up
 * at the call and not during registration.
 */
#include "Hotfix/Core/Register.h"

#include "Hotfix/Access/UIJumpHelper.h"
#include "Hotfix/Config/RowLists.h"
#include "Hotfix/Core/DaysComponent.h"
#include "Hotfix/Net/MessageHandler.h"
#include "Hotfix/Player/VipHelper.h"
#include "Hotfix/Proto/shop.pb.h"
#include "Hotfix/Shop/Events.h"
#include "Hotfix/Shop/GoldShopComponent.h"
#include "Hotfix/Shop/ShopComponent.h"
#include "Hotfix/Shop/Windows/UIGoldShopComponent.h"
#include "Hotfix/Shop/Windows/UIShopViewComponent.h"
#include "Hotfix/Shop/Windows/UIVipComponent.h"
#include "Hotfix/Widgets/RedDotDataManager.h"

namespace Hotfix {
namespace {

// Ignores replies that nothing awaits: the goods are requested again when the shop is opened.
class Shop_MsgHandler : public AMHandler<show_shop_s2c> {
public:
    void Run(std::shared_ptr<const show_shop_s2c>) override {}
};

}  // namespace

void RegisterShop(Framework::Registry& registry) {
    registry.Add<Shop_MsgHandler>();
    // The check may send a request, whose reply raises this same event. UpdateData sets
    // isRequested before it does so, which keeps the first request from being repeated.
    registry.Put(RedDotEntry{RedDotDefine::TYPE_GOLDSHOP,
                             [] { return GoldShopComponent::Instance().IsHasFreeCoin(); },
                             {EventIdType::UPDATE_GOLDSHOPITEM_DATA}});
    registry.Put(
        RedDotEntry{RedDotDefine::TYPE_VIP,
                    [] { return VipHelper::HasVipReward(); },
                    {EventIdType::VIP_REWARD, EventIdType::PLAYER_ATTR_CHANGE, EventIdType::DAY_ENDED}});
    // The shop's id is the second number of the jump. The window opens after the goods have
    // arrived, and not at all if the request fails.
    registry.Put(JumpTarget{.window = "UIShopView", .go = [](const std::vector<int>& jump) {
                                ShopHelper::OpenShopAsync(At(jump, 1));
                            }});

    AddWindow<UIGoldShopComponent>(registry, {.opens = Opens::WithBounce, .closesOnBlackClick = true});
    // OnAsyncLoad of this window has work for steps 1 and 2. Its RefreshMoney writes to
    // "UITopInformation" and does nothing without that bar.
    AddWindow<UIShopViewComponent>(registry, {.covers = Covers::World,
                                              .blackBg = false,
                                              .closesOnBlackClick = true,
                                              .asyncSteps = 3,
                                              .with = {"UIBottomBackBar", "UITopInformation"}});
    AddWindow<UIVipComponent>(
        registry, {.covers = Covers::World, .blackBg = false, .with = {"UIBlurBg", "UITopInformation"}});
}

}  // namespace Hotfix
