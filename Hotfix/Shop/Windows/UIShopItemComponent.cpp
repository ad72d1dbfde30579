/*
 * Draws an offer and a tab of the shop window from the data passed to Show. Neither keeps that
 * data, so a change becomes visible with the next call of Show.
 */
#include "Hotfix/Shop/Windows/UIShopItemComponent.h"

#include "Hotfix/Bag/GameResHelper.h"
#include "Hotfix/Config/LanguageHelper.h"
#include "Hotfix/Core/Helpers.h"
#include "Hotfix/Res/AtlasComponent.h"

namespace Hotfix {

void UIShopItemComponent::Awake() {
    Say({{"selloutText", LanguageKey::SELL_OUT}});
    // Created once and reused by Show, which therefore must not run before Awake.
    icon = &CreateSubUI("UIPropItem", itemParent.Get()).AddUIComponent<UIPropItemComponent>();
    gray = &mUI().AddComponent<UIGrayComponent>();
}

void UIShopItemComponent::Show(const ShopItemData& data) {
    const shop_drop_list& goods = data.Proto();
    const std::vector<int> price = data.Price();
    icon->Show(goods.item_id, goods.num);
    priceIcon->SetSprite(GameResHelper::GetResIcon(mUI(), ResourceDefine::ITEM, At(price, 0)));
    priceText->SetText(NumHelper::GetNumStrWithKM(At(price, 1)));

    constexpr int fullPrice = 1000;
    corner->SetActive(goods.c_discount_price < fullPrice);
    // The discount price is in thousandths of the full price: 800 shows "80%", while 1000 hides
    // the corner.
    discountText->SetText(std::to_string(goods.c_discount_price / 10) + "%");
    const bool showsLimit = goods.c_show_limit_buy == 1 && goods.limit_buy_num > 0;
    // Shows what is left: a limit of 5 with 2 bought gives 3.
    limitText->SetText(showsLimit ? LanguageHelper::Get(LanguageKey::SHOP_BUY_LIMIT,
                                                        std::int64_t{goods.limit_buy_num} - data.BuyNum)
                                  : "");

    sellout->SetActive(data.IsSellout());
    for (SceneObject* part : {priceButton.Get(), itemParent.Get(), corner.Get()}) {
        // Also called for goods on sale, so that a reused cell loses the grey of a sold-out offer.
        gray->SetAllGray(*part, data.IsSellout());
    }
}

void UIShopTabItemComponent::Show(const shop_proto& shop, State state) {
    defaultObject->SetActive(state == State::Default);
    selectObject->SetActive(state == State::Selected);
    const std::string name = LanguageHelper::Get(shop.c_shop_name), id = std::to_string(shop.Id);
    // Both looks get the name and an icon; the state decides which of them is visible.
    defaultText->SetText(name);
    selectText->SetText(name);
    defaultIcon->SetSprite(mUI().AtlasComponent().GetShopSprite("shop_tab_icon_" + id));
    selectIcon->SetSprite(mUI().AtlasComponent().GetShopSprite("shop_tab_select_icon_" + id));
}

}  // namespace Hotfix
