/*
 * Shows the gold offers with their prices and the time left in the period. The window draws what
 * is known, arranges for stale data to be requested, and redraws when the gold shop raises its
 * event. A click on an offer leads to a question and then to the purchase request, whose reply
 * comes back through the same event.
 */
#include "Hotfix/Shop/Windows/UIGoldShopComponent.h"

#include "Hotfix/Bag/ItemDefine.h"
#include "Hotfix/Bag/Trade.h"
#include "Hotfix/Config/ConfigComponent.h"
#include "Hotfix/Config/LanguageHelper.h"
#include "Hotfix/Config/Rows/Items.h"
#include "Hotfix/Core/Helpers.h"
#include "Hotfix/Net/TimeHelper.h"
#include "Hotfix/Res/AtlasComponent.h"
#include "Hotfix/Shop/Events.h"
#include "Hotfix/Shop/GoldShopComponent.h"

namespace Hotfix {
namespace {

// [currency, price]
std::vector<int> PriceOf(const shop_drop_list& offer) {
    return offer.money_type_price.empty() ? std::vector<int>() : offer.money_type_price.front();
}

std::optional<Offer> OfferOf(int goodId) {
    // The limit may be used up between the click and the answer; then there is no offer any more.
    if (GoldShopComponent::Instance().GetCanBuyCount(goodId) <= 0) return std::nullopt;
    const auto& goods = ConfigComponent::GetOrEmpty<shop_drop_list>(goodId);
    const std::vector<int> price = PriceOf(goods);
    return Offer{.thing = AmountText(CurrencyDefine::Gold, GoldShopComponent::GoldOf(goods)),
                 .item = At(price, 0),
                 .price = At(price, 1),
                 .question = LanguageKey::TURNTABLE_CASTMONEY_DES};
}

}  // namespace

void UIGoldShopItemComponent::Awake() {
    gray = &mUI().AddComponent<UIGrayComponent>();
    OnClick("collectBtn", [this] { Collect(); });
}

void UIGoldShopItemComponent::Show(int newGoodId, const std::string& iconName) {
    goodId = newGoodId;
    const auto& offer = ConfigComponent::GetOrEmpty<shop_drop_list>(goodId);
    const std::vector<int> price = PriceOf(offer);
    const bool canBuy = GoldShopComponent::Instance().GetCanBuyCount(goodId) > 0;
    // A price of 0 marks a free offer: its price is hidden and the button reads FREE instead of
    // BUY.
    const bool isFree = At(price, 1) == 0;

    goldIcon->SetSprite(mUI().AtlasComponent().GetGoldShopSprite(iconName));
    goldNumTxt->SetText(NumHelper::GetNumStrWithKM(GoldShopComponent::GoldOf(offer)));
    itemGroup->SetActive(!isFree);
    itemIcon->SetSprite(mUI().AtlasComponent().GetItemSprite(
        ConfigComponent::GetOrEmpty<item_proto>(At(price, 0)).c_res_name));
    numText->SetText(std::to_string(At(price, 1)));
    collectTxt->SetText(LanguageHelper::Get(isFree ? LanguageKey::FREE : LanguageKey::BUY));
    // An offer without purchases left stays visible, but its button is grey and doesn't react.
    collectBtn->SetInteractable(canBuy);
    gray->SetAllGray(collectBtn->Owner(), !canBuy);
}

void UIGoldShopItemComponent::Collect() {
    // Both functions copy the id, so they don't depend on this cell or on what it shows later. The
    // offer is built from current data whenever the first one is called.
    AskPlayer([id = goodId] { return OfferOf(id); },
              [id = goodId] { GoldShopComponent::Instance().SendBuyCoinRequest(id).Forget(); });
}

void UIGoldShopComponent::Awake() {
    Require<Text>("title_text").SetText(LanguageHelper::Get(GoldShopComponent::Proto().c_shop_name));
    Say({{"descText", LanguageKey::REFRESH}});
    OnClick("closeBtn", [this] { Close(); });
    offers->OnCellRender = [](UIGoldShopItemComponent& cell, int index) {
        // Cells count from 0 and icons from 1: index 0 uses "gold_coin_pile_01".
        cell.Show(GoldShopComponent::Proto().init_shop[static_cast<std::size_t>(index)],
                  "gold_coin_pile_0" + std::to_string(index + 1));
    };
}

void UIGoldShopComponent::OnShow(const WindowData&) {
    // The reply isn't drawn here: it raises the event, and RefreshUI does the rest.
    KeepFresh([] { return GoldShopComponent::Instance().IsNeedRequestData(); },
              [](Lock lock) { return GoldShopComponent::Instance().SendGetGoldShopInfoRequest(lock); })
        .Forget();
}

void UIGoldShopComponent::AddListener() {
    Listen(EventIdType::UPDATE_GOLDSHOPITEM_DATA, [this] { RefreshUI(); });
    RefreshUI();
}

void UIGoldShopComponent::RefreshUI() {
    offers->RefreshGroup(static_cast<int>(GoldShopComponent::Proto().init_shop.size()));
    const std::int64_t end = GoldShopComponent::Instance().RefreshEndTime();
    // Before the first reply the start time is 0, so the end lies far in the past and the
    // countdown stays hidden.
    const bool isRunning = TimeHelper::ServerNowSeconds() < end;
    countDownText->Owner().SetActive(isRunning);
    if (!isRunning) return;
    // When the time is up, RefreshUI runs again: GetCanBuyCount then returns the full limits, so
    // the buttons can be used again.
    CountDown(
        {.EndTime = end,
         .OnTick = [this](int left) { countDownText->SetText("(" + TimeHelper::FormatSeconds(left) + ")"); },
         .OnFinish = [this] { RefreshUI(); }});
}

}  // namespace Hotfix
