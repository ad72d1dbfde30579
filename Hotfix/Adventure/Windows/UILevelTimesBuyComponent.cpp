/*
 * Sells entry tickets in a window and shows the ticket count, refill countdown and buy button in
 * two widgets. The ticket data stays with LevelManagerComponent and is looked up by level type
 * whenever it is needed. A widget's button leads to OpenBuy, which hands the window a callback;
 * the window lets the player choose a count, asks for confirmation and then calls it. When a
 * countdown ends, the widget reads the data again and starts the next one if tickets are still
 * being refilled.
 */
#include "Hotfix/Adventure/Windows/UILevelTimesBuyComponent.h"

#include "Hotfix/Adventure/LevelDefine.h"
#include "Hotfix/Adventure/LevelHelper.h"
#include "Hotfix/Adventure/LevelManagerComponent.h"
#include "Hotfix/Bag/GameResHelper.h"
#include "Hotfix/Bag/ItemHelper.h"
#include "Hotfix/Bag/Trade.h"
#include "Hotfix/Config/ConstHelper.h"
#include "Hotfix/Core/DaysComponent.h"
#include "Hotfix/Core/Helpers.h"
#include "Hotfix/Net/TimeHelper.h"
#include "Hotfix/Res/AtlasComponent.h"
#include "Hotfix/UI/ShowSystemTips.h"
#include "Hotfix/UI/UIComponent.h"

namespace Hotfix {
namespace {

LevelTicketData* TicketsOf(int levelType) {
    return LevelManagerComponent::Instance().GetTicketDataByKey(levelType);
}

// An item id of 0 means that tickets of this type aren't for sale.
bool CanBuy(int levelType) {
    const LevelTicketData* const tickets = TicketsOf(levelType);
    return tickets && tickets->BuyNeedItemTid() != 0;
}

std::optional<Offer> OfferOf(int levelType, int count) {
    const LevelTicketData* const tickets = TicketsOf(levelType);
    if (!tickets) return std::nullopt;
    return Offer{.thing = LanguageHelper::Get(LanguageKey::TIMES) + " × " + std::to_string(count),
                 .item = tickets->BuyNeedItemTid(),
                 .price = tickets->GetTotalCostNum(count),
                 .question = LanguageKey::TURNTABLE_CASTMONEY_DES};
}

// Shows "(00:59:59)" until the next tickets are added, for AUIBaseComponent::CountDown. They are added once
// that second is over, so the countdown ends one second later.
CountdownData UntilNextEntries(LevelTicketData& tickets, Text& text, std::function<void()> then) {
    // The extra second is taken off again in the text: when left is 60 it shows 59 seconds, and at
    // 0 the max prevents -1.
    return {.EndTime = tickets.CurCountRefreshTime() + 1,
            .OnTick =
                [text = Engine::Handle(&text)](int left) {
                    text->SetText("(" + TimeHelper::FormatSeconds(std::max(0, left - 1)) + ")");
                },
            .OnFinish = std::move(then)};
}

}  // namespace

// The window

void UILevelTimesBuyComponent::Awake() {
    Say({{"yesText", LanguageKey::YES}, {"timesText", LanguageKey::BUY_ENTER_TIMES}});
    numbers = &CreateSubUI("UINumGroup", numGroup.Get()).AddUIComponent<UINumGroupComponent>();
    numbers->ResiterEvent([this](std::int64_t count) { WantsMore(count); });
    OnClick("closeBtn", [this] { Close(); });
    OnClick("okBtn", [this] { Buy(); });
}

LevelTicketData* UILevelTimesBuyComponent::Tickets() const { return TicketsOf(data.levelType); }

// Tickets() must not be null here, nor in PayItemName; ShowPrice and WantsMore check it before
// they call them.
std::int64_t UILevelTimesBuyComponent::Owned() const {
    return GameResHelper::GetItemNum(Tickets()->BuyNeedItemTid());
}

void UILevelTimesBuyComponent::OnShow(const WindowData& arguments) {
    data = arguments.Get<UILevelTimesData>(0);
    const LevelTicketData* const tickets = Tickets();
    if (!tickets)
        throw std::runtime_error("no entry tickets are known for level type " +
                                 std::to_string(data.levelType));
    titleText->SetText(data.title);
    const item_proto* const item = ItemHelper::GetItem(tickets->BuyNeedItemTid());
    itemIcon->SetSprite(item ? mUI().AtlasComponent().GetItemSprite(item->c_res_name) : nullptr);
}

void UILevelTimesBuyComponent::AddListener() {
    // On a new day, prices start with the lowest one.
    Listen(EventIdType::DAY_ENDED, [this] { ChooseCount(); });
    ChooseCount();
}

void UILevelTimesBuyComponent::ChooseCount() {
    const LevelTicketData* const tickets = Tickets();
    if (!tickets) return;
    // When nothing can be bought, most is 0 and fewest drops to 0 too, so the lower limit doesn't
    // exceed the upper one.
    const std::int64_t most = tickets->CanBuyCount(), fewest = std::min<std::int64_t>(most, 1);
    const auto choose = [this](std::int64_t count) {
        // The clamp makes the cast to int lossless: a negative count becomes 0, and one above
        // INT32_MAX becomes INT32_MAX.
        chosen = static_cast<int>(std::clamp<std::int64_t>(count, 0, INT32_MAX));
        ShowPrice();
    };
    // The count chosen before is kept when the day changes, but raised to fewest: with 0 chosen
    // and 5 on sale, it starts at 1.
    numbers->Init(1, choose, most, fewest, std::max<std::int64_t>(chosen, fewest));
    ShowPrice();
}

void UILevelTimesBuyComponent::ShowPrice() {
    const LevelTicketData* const tickets = Tickets();
    if (!tickets) return;
    priceText->SetText(NumHelper::GetNumStrWithKM(Owned()) + "/" +
                       std::to_string(tickets->GetTotalCostNum(chosen)));
}

std::string UILevelTimesBuyComponent::PayItemName() const {
    return ItemHelper::GetItemName(Tickets()->BuyNeedItemTid());
}

// Changes no count, but picks the tip that tells the player what stands in the way. If he owns 100
// of the item and count costs 150, the tip names the item; if he could pay, it speaks of the
// limit.
void UILevelTimesBuyComponent::WantsMore(std::int64_t count) {
    const LevelTicketData* const tickets = Tickets();
    if (tickets && Owned() < tickets->GetTotalCostNum(static_cast<int>(count))) {
        ShowSystemTips(LanguageKey::ITEM_NOT_ENOUGH, PayItemName());
    } else {
        ShowSystemTips(LanguageKey::BUY_ENTERTIMES_LIMIT_TIPS);
    }
}

void UILevelTimesBuyComponent::Buy() {
    // With a count of 0 there is nothing to confirm, so the button just closes the window.
    if (chosen == 0 || !Tickets()) return Close();
    // Both functions hold copies of the type, count and callback instead of this, so they don't
    // depend on the window still being there. The offer is worked out when it is asked for, so its
    // price follows the ticket data of that moment.
    AskPlayer([type = data.levelType, count = chosen] { return OfferOf(type, count); },
              [buy = data.buyCallback, count = chosen] {
                  if (buy) buy(count);
                  UIComponent::Instance().Hide("UILevelTimesBuy");
              });
}

// Widgets

void UITicketGroupComponent::Awake() {
    countDownText->Owner().SetActive(false);
    timesText->Owner().SetActive(false);
    OnClick(*addBtn, [this] { OpenBuy(levelType); });
}

void UITicketGroupComponent::OpenBuy(int levelType) {
    // The window throws in OnShow when the type has no ticket data, so it isn't opened for such a
    // type.
    if (!TicketsOf(levelType)) return;
    UIComponent::Instance().Show(
        "UILevelTimesBuy",
        UILevelTimesData{.levelType = levelType,
                         .title = LevelHelper::GetLevelTitleByType(levelType),
                         .buyCallback = [levelType](int count) {
                             LevelManagerComponent::Instance().BuyLevelTimes(levelType, count).Forget();
                         }});
}

void UITicketGroupComponent::Show(int newLevelType) {
    levelType = newLevelType;
    LevelTicketData* const tickets = TicketsOf(levelType);
    addBtn->SetActive(CanBuy(levelType));
    // Without ticket data the button is hidden, as CanBuy is false, but the texts stay as they
    // were.
    if (!tickets) return;
    count = tickets->ShowCount();
    CheckCountDown();
}

void UITicketGroupComponent::CheckCountDown() {
    LevelTicketData* const tickets = TicketsOf(levelType);
    if (!tickets) return;
    const std::string text = LanguageHelper::Get(LanguageKey::TIMES) + " " + std::to_string(count);
    const bool isRefilling = tickets->IsRefilling();
    // Both texts get the same words, and one of them is visible: timesText while the countdown
    // runs, ticketText otherwise.
    ticketText->SetText(text);
    timesText->SetText(text);
    ticketText->Owner().SetActive(!isRefilling);
    timesText->Owner().SetActive(isRefilling);
    countDownText->Owner().SetActive(isRefilling);
    // Show, rather than CheckCountDown, runs at the end because count is a stored copy that has to
    // be read again.
    if (isRefilling) CountDown(UntilNextEntries(*tickets, *countDownText, [this] { Show(levelType); }));
}

void UITicketSingleLineGroupComponent::Awake() {
    SetActive(false);
    countDownText->Owner().SetActive(false);
    ticketText->SetText(LanguageHelper::Get(LanguageKey::TIMES));
    OnClick(*addBtn, [this] { Add(); });
}

void UITicketSingleLineGroupComponent::InitData(int newLevelType) {
    levelType = newLevelType;
    // The type LEVEL_TYPE_MULT_PVE has its button even without tickets on sale, since Add opens
    // another window for it.
    addBtn->SetActive(levelType == LevelDefine::LEVEL_TYPE_MULT_PVE || CanBuy(levelType));
}

void UITicketSingleLineGroupComponent::Show(int newLevelType) {
    SetActive(true);
    InitData(newLevelType);
    CheckCountDown();
}

void UITicketSingleLineGroupComponent::CheckCountDown() {
    LevelTicketData* const tickets = TicketsOf(levelType);
    if (!tickets) return;
    ShowCount(tickets->ShowCount());
    const bool isRefilling = tickets->IsRefilling();
    countDownText->Owner().SetActive(isRefilling);
    // CheckCountDown reads the count itself, and unlike Show it doesn't activate the widget, so
    // one hidden in the meantime stays hidden.
    if (isRefilling) CountDown(UntilNextEntries(*tickets, *countDownText, [this] { CheckCountDown(); }));
}

void UITicketSingleLineGroupComponent::ShowCount(std::int64_t count) {
    timesText->SetText(std::to_string(count));
}

void UITicketSingleLineGroupComponent::SetAnchor(Side side) {
    // The same x serves as anchor and pivot, so the widget's own edge lies on that edge of its
    // parent: with Right, x is 1 and the right edges meet. The zero position below removes any
    // earlier offset.
    const float x = side == Side::Right ? 1.0f : side == Side::Middle ? 0.5f : 0.0f;
    auto& transform = mUI().RootObject->transform;
    transform.SetAnchors({x, 0.5f}, {x, 0.5f});
    transform.SetPivot({x, 0.5f});
    transform.SetAnchoredPosition({});
}

void UITicketSingleLineGroupComponent::Add() const {
    if (levelType != LevelDefine::LEVEL_TYPE_MULT_PVE) return UITicketGroupComponent::OpenBuy(levelType);
    const int ticket = ConstHelper::GetConst(ConstProtoDefine::GROUP_PVE_ENTER_COSTTIMES);
    UIComponent::Instance().Show("UIItemObtainWay", ticket);
}

}  // namespace Hotfix
