/*
 * Runs the shop window: tabs, the list of goods, the refresh controls and the background.
 * Selecting a tab changes the shop, draws its record if that is current, and has a stale one
 * requested. Replies don't return here directly: they change the record, whose event leads to Fill
 * or to the redraw of a cell. Fill sets shopData, which the handlers for clicks and timers use, so
 * it has to run before them.
 */
#include "Hotfix/Shop/Windows/UIShopViewComponent.h"

#include "Hotfix/Bag/GameResHelper.h"
#include "Hotfix/Bag/Trade.h"
#include "Hotfix/Bag/Windows/UITopInformationComponent.h"
#include "Hotfix/Config/ConfigComponent.h"
#include "Hotfix/Config/ConstHelper.h"
#include "Hotfix/Config/LanguageHelper.h"
#include "Hotfix/Core/DaysComponent.h"
#include "Hotfix/Core/Helpers.h"
#include "Hotfix/Net/TimeHelper.h"
#include "Hotfix/Shop/Events.h"
#include "Hotfix/Shop/ShopComponent.h"
#include "Hotfix/UI/UIComponent.h"
#include "Hotfix/Units/AttrKeyDefine.h"

namespace Hotfix {
namespace {

// Looks the goods up by id at each call, because they may be sold out or replaced while the player
// is being asked. In both cases there is no offer.
std::optional<Offer> OfferOf(int shopId, int goodsId) {
    const ShopData* const shop = ShopComponent::Instance().GetShopData(shopId);
    const ShopItemData* const goods = shop ? shop->OnSale(goodsId) : nullptr;
    if (!goods) return std::nullopt;
    const std::vector<int> price = goods->Price();
    return Offer{.thing = AmountText(goods->Proto().item_id, goods->Proto().num),
                 .item = At(price, 0),
                 .price = At(price, 1)};
}

}  // namespace

void UIShopViewComponent::Awake() {
    Say({{"refreshBtnText", LanguageKey::REFRESH}});
    OnClick("RefreshBtn", [this] { RefreshGoods(); });
    refreshContent->SetActive(false);
    tabs->mUI().SetActive(false);
    npcFigure->Owner().SetActive(false);

    // Cells are bound to the ids of goods, not to positions. An id that the shop no longer has
    // leaves its cell as it is.
    list->OnCellRender = [this](UIShopItemComponent& cell, int goodsId) {
        if (const auto* goods = shopData->GetItemData(goodsId)) cell.Show(*goods);
    };
    list->OnCellClick = [this](UIShopItemComponent&, SceneObject&, int goodsId) { Buy(goodsId); };
    // The shelves aren't part of the scrolled content, so they are moved to its height whenever it
    // moves; x and z stay the same.
    list->View().onMoved.Add([this](Engine::Vector2) {
        Engine::Vector3 place = bgGroup->transform.Position();
        place.y = list->View().Content()->transform.WorldCorners()[1].y;
        bgGroup->transform.SetPosition(place);
    });
    tabs->OnCellRender = [this](UIShopTabItemComponent& tab, int index) {
        tab.Show(ConfigComponent::GetOrEmpty<shop_proto>(shopIds[static_cast<std::size_t>(index)]),
                 index == tabIndex ? UIShopTabItemComponent::State::Selected
                                   : UIShopTabItemComponent::State::Default);
    };
    tabs->OnCellClick = [this](UIShopTabItemComponent&, SceneObject&, int index) { SelectTab(index); };
}

void UIShopViewComponent::OnShow(const WindowData& data) {
    const int shopId = data.Get<int>(0);
    shopIds = ConstHelper::GetConstList(ConstProtoDefine::SHOP_LIST);
    // A shop outside the configured list is shown alone. This also guarantees that the search for
    // its index succeeds.
    if (!ArrayHelper::ContainItem(shopIds, shopId)) shopIds = {shopId};
    tabIndex = ArrayHelper::FindIndex(shopIds, shopId);
}

void UIShopViewComponent::OnAsyncLoad(int step) {
    if (step == 1) {
        // tabIndex already has this value, so SelectTab draws the tabs and the background but
        // leaves the goods to step 2.
        SelectTab(tabIndex);
    } else if (step == 2) {
        ShowShop();
    }
}

void UIShopViewComponent::AddListener() {
    Listen(EventIdType::UPDATE_SHOP_DATA, [this](int shop) {
        // Replies for a shop whose tab has been left are ignored here; their record is kept for
        // the next visit.
        if (shop != ShopId()) return;
        Fill();
        pause.Start();
    });
    Listen(EventIdType::UPDATE_SHOPITEM_DATA, [this](int, int goods) { list->RefreshCellByData(goods); });
    Listen(EventIdType::ITEM_DATA_CHANGE, [this] { RefreshMoney(); });
    Listen(EventIdType::PLAYER_ATTR_CHANGE, [this](int key, std::int64_t) {
        // A purchase may raise the VIP level, which adds free refreshes.
        if (key == AttrKeyDefine::VIP_LEVEL && ShopComponent::Instance().TryGetShopData(ShopId())) Fill();
    });
    Listen(EventIdType::DAY_ENDED, [this] {
        // Nothing to do before the first Fill or while the record is still current.
        if (!shopData || ShopComponent::Instance().TryGetShopData(ShopId())) return;
        if (shopData->RefreshType() == ShopDefine::REFRESH_TYPE_MANUAL) {
            RefreshControls();  // the price of a refresh is reset
        } else if (shopData->NeedForceRefresh()) {
            UIComponent::Instance().Hide("UIConfirm");  // the goods in question are no longer sold
        }
    });
    // The goods may have changed while another window covered this one.
    if (shopData) ShowShop();
}

void UIShopViewComponent::SelectTab(int index) {
    // Set before the tabs are drawn, because their renderer compares each index with tabIndex. A
    // click on the current tab doesn't reload the goods.
    const bool isOther = std::exchange(tabIndex, index) != index;
    const bool hasOthers = shopIds.size() > 1;  // a single shop has no tab
    tabs->mUI().SetActive(hasOthers);
    if (hasOthers) tabs->RefreshGroup(static_cast<int>(shopIds.size()));
    if (isOther) ShowShop();
    RefreshBg().Forget();
}

void UIShopViewComponent::ShowShop() {
    // Reads the selected shop at each call, so the test follows the player to another tab.
    const auto isStale = [this] { return !ShopComponent::Instance().TryGetShopData(ShopId()); };
    if (!isStale()) Fill();
    KeepFresh(isStale, [this](Lock lock) { return Load(lock); }).Forget();
}

// The goods are shown when UPDATE_SHOP_DATA is raised.
Engine::Task<> UIShopViewComponent::Load(Lock lock) {
    co_await ShopComponent::Instance().GetShopDataAsync(ShopId(), lock);
}

// Needs a record of the selected shop and doesn't check for it. The callers ensure this: they have
// just found a current record or are handling the event that Update raises.
void UIShopViewComponent::Fill() {
    ShopData* const shop = ShopComponent::Instance().GetShopData(ShopId());
    // Two shops may have the same end time. Resetting endTime makes RefreshTime start a countdown
    // for the new shop all the same.
    if (std::exchange(shopData, shop) != shop) endTime = -1;

    std::vector<const ShopItemData*> sorted;
    for (const ShopItemData& goods : shop->ShopItems()) sorted.push_back(&goods);
    // The highest c_sort comes first; goods with equal values keep the order of the record.
    std::ranges::stable_sort(sorted, std::ranges::greater(),
                             [](const auto* goods) { return goods->Proto().c_sort; });
    std::vector<int> ids;
    for (const ShopItemData* goods : sorted) ids.push_back(goods->Tid);
    constexpr int columns = 4, fewestShelves = 3;
    // Rounds up to whole shelves: 13 goods need (13 + 3) / 4 = 4. With 5 goods the result is 2,
    // which is raised to 3.
    const int shelves = std::max(fewestShelves, (static_cast<int>(ids.size()) + columns - 1) / columns);
    UIHelper::CloneChilds(*bgGroup, *bgGroup->Child(0), shelves);
    // With the same goods in the same order, just the contents of the cells can differ, such as
    // the purchases left.
    if (ids == list->Items()) {
        list->RefreshCells();
    } else {
        list->ObjectsToFill(std::move(ids));
    }
    listMask->SetActive(true);

    const int type = shop->RefreshType();
    refreshContent->SetActive(type != ShopDefine::REFRESH_TYPE_NONE);
    manualContent->SetActive(type == ShopDefine::REFRESH_TYPE_MANUAL);
    if (type != ShopDefine::REFRESH_TYPE_NONE) RefreshTime();
    if (type == ShopDefine::REFRESH_TYPE_MANUAL) RefreshControls();
    RefreshMoney();
}

void UIShopViewComponent::RefreshTime() {
    const std::int64_t end = shopData->RefreshEndTime();
    // An unchanged end time keeps the running countdown, as Fill may be called often.
    if (std::exchange(endTime, end) == end) return;
    const auto tick = [this](int left) {
        // When no free refresh is missing, the end time lies in the past and `left` is 0, so the
        // text reads FREE instead of a zero time.
        const bool isFree = left == 0 && shopData->FreeRefreshCount() > 0;
        timeText->SetText(isFree ? LanguageHelper::Get(LanguageKey::FREE) : TimeHelper::FormatSeconds(left));
    };
    CountDown({.Key = "shop_timer", .EndTime = end, .OnTick = tick, .OnFinish = [this] {
                   // A manual shop has regained a refresh, so its count is redrawn and the next
                   // countdown begins. Once all are regained, the end time no longer changes, and
                   // the comparison in RefreshTime ends the chain. A fixed-time shop needs new
                   // goods from the server instead.
                   if (shopData->RefreshType() != ShopDefine::REFRESH_TYPE_MANUAL) return;
                   RefreshControls();
                   RefreshTime();
               }});
}

void UIShopViewComponent::RefreshControls() {
    const int free = shopData->FreeRefreshCount(), most = ShopData::FreeRefreshMaxCount();
    // Free refreshes are used before paid ones, so the cost appears when none is free. If the paid
    // ones are used up as well, the button gives way to a countdown to the daily reset.
    const bool canRefresh = free > 0 || shopData->CanPayRefresh();
    refreshBtn->SetActive(canRefresh);
    resetBtn->SetActive(!canRefresh);
    cost->SetActive(canRefresh && free == 0);
    if (canRefresh && free == 0) {
        const std::vector<int> price = shopData->RefreshPrice();
        // RefreshPrice returns exactly two numbers, so indexing is fine here, unlike with the
        // prices of goods, which may be empty.
        costIcon->SetSprite(GameResHelper::GetResIcon(mUI(), ResourceDefine::ITEM, price[0]));
        costText->SetText(std::to_string(price[1]));
    }
    if (!canRefresh) {
        CountDown(
            {.Key = "shop_reset_timer", .EndTime = shopData->DayResetTime(), .OnTick = [this](int left) {
                 resetText->SetText(TimeHelper::FormatSeconds(left) + " " +
                                    LanguageHelper::Get(LanguageKey::RESTORE));
             }});
    }
    // A maximum below 2 needs no counter; otherwise the text ends like "1/3".
    freeText->Owner().SetActive(most >= 2);
    freeText->SetText(
        most < 2 ? "" : Engine::Format("{0} {1}/{2}", LanguageHelper::Get(LanguageKey::FREE), free, most));
}

void UIShopViewComponent::RefreshMoney() const {
    auto* const bar = UIComponent::Instance().Get<UITopInformationComponent>("UITopInformation");
    // The bar may be absent, and shopData is null before the first Fill.
    if (bar && shopData) bar->RefreshItems("UIShopView", shopData->Proto().display_currency);
}

Engine::Task<> UIShopViewComponent::RefreshBg() {
    // Remembered because the player can select another tab during each wait below. The comparison
    // comes after the last wait and before the first change, so a late result can't mix the
    // pictures of two shops.
    const int shopId = ShopId();
    const auto& shop = ConfigComponent::GetOrEmpty<shop_proto>(shopId);
    auto& assets = *mUI().AssetComponent();
    auto* const behind = co_await assets.GetTextureAsync("uitexture_shop", shop.c_bg);
    auto* const before = co_await assets.GetTextureAsync("uitexture_shop", shop.c_fg);
    auto* const keeper =
        co_await assets.GetAssetAsync<Engine::SkeletonData>(shop.c_npc, shop.c_npc + "_SkeletonData");
    if (shopId != ShopId()) co_return;  // another tab has been selected
    bgImage->SetTexture(behind);
    fgImage->SetTexture(before);
    npcFigure->SetData(keeper);
    npcFigure->Initialize();
    constexpr float full = 1000;
    // The scale is in thousandths: 850 gives 0.85.
    npcFigure->Owner().transform.SetLocalScale({static_cast<float>(At(shop.c_npc_scale, 0)) / full,
                                                static_cast<float>(At(shop.c_npc_scale, 1)) / full, 1});
    // Without skeleton data the figure stays hidden.
    npcFigure->Owner().SetActive(keeper != nullptr);
}

void UIShopViewComponent::Buy(int goodsId) {
    const ShopItemData* const goods = shopData->GetItemData(goodsId);
    if (!goods || goods->IsSellout()) return;
    // The functions below capture ids and not `goods`, because an update of the shop empties the
    // list that it points into.
    const int shopId = shopData->Tid();
    AskPlayer([=] { return OfferOf(shopId, goodsId); },
              [=] { ShopComponent::Instance().SendBuyGoodRequest(goodsId, shopId).Forget(); });
}

void UIShopViewComponent::RefreshGoods() {
    // The pause starts when new goods are shown, so a hasty second click doesn't replace them at
    // once.
    if (!pause.IsOver()) return;
    // The price matters just when no refresh is free; otherwise CanPay isn't asked.
    const bool costs = shopData->FreeRefreshCount() == 0 && shopData->CanPayRefresh();
    if (costs && !CanPay(shopData->RefreshPrice())) return;
    // The reply updates the record, and its event redraws the goods and starts the pause again.
    ShopComponent::Instance().SendShopRefreshRequest(shopData->Tid()).Forget();
}

}  // namespace Hotfix
