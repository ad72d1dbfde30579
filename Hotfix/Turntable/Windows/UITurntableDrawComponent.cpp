/*
 * Shows the selected wheel with its prizes, prices and countdown, and lets the player spin or
 * refresh it. A tab or a loading step calls SetWheel for the pictures and prices, then ShowWheel,
 * which draws stored prizes or requests them. Spins and refreshes are only sent from here; their
 * outcome comes back through the events in AddListener, which start the animation. The cells are
 * redrawn from its callbacks, so that the player doesn't see the change too early. Nearly
 * everything depends on turntableType, the wheel now shown.
 */
#include "Hotfix/Turntable/Windows/UITurntableDrawComponent.h"

#include "Hotfix/Bag/GameResHelper.h"
#include "Hotfix/Bag/Trade.h"
#include "Hotfix/Bag/Windows/UIRewardComponent.h"
#include "Hotfix/Config/ConfigComponent.h"
#include "Hotfix/Config/LanguageHelper.h"
#include "Hotfix/Core/Helpers.h"
#include "Hotfix/Core/Log.h"
#include "Hotfix/Net/TimeHelper.h"
#include "Hotfix/Player/VipHelper.h"
#include "Hotfix/Res/AtlasComponent.h"
#include "Hotfix/Shop/ShopComponent.h"
#include "Hotfix/Turntable/Events.h"
#include "Hotfix/UI/ColorHelper.h"
#include "Hotfix/UI/UIComponent.h"
#include "Hotfix/UI/UIEffectComponent.h"
#include "Hotfix/Widgets/RedDotComponent.h"

namespace Hotfix {
namespace {

// Maps a tab's index to its wheel: tab 0 is the normal one, tab 1 the high one. The start index in
// OnShow relies on this order.
constexpr int wheelTypes[] = {TurntableDefine::TURNTABLE_TYPE_NORMAL, TurntableDefine::TURNTABLE_TYPE_HIGH};

std::vector<int> RefreshCost(int type) {
    const RowList& costs = TurntableHelper::GetTurntableProto(type).refresh_cast;
    return costs.empty() ? std::vector<int>() : costs.front();
}

TurntableComponent& Turntable() { return TurntableComponent::Instance(); }

// The price is 0 once the free refresh is due.
std::optional<Offer> OfferToRefresh(int type) {
    const TurntableData* const wheel = Turntable().GetTurntableData(type);
    if (!wheel) return std::nullopt;
    const std::vector<int> cost = RefreshCost(type);
    // With a RefreshEndTime of 1600, the price at 1599 is the second number of the cost, and at
    // 1600 it is 0.
    return Offer{.thing = LanguageHelper::Get(LanguageKey::TURNTABLE_CASTMONEY_TITLE),
                 .item = At(cost, 0),
                 .price = TimeHelper::ServerNowSeconds() < wheel->RefreshEndTime ? At(cost, 1) : 0,
                 .question = LanguageKey::TURNTABLE_CASTMONEY_DES,
                 .title = LanguageKey::TURNTABLE_CASTMONEY_TITLE};
}

}  // namespace

void UITurntableDrawItemComponent::Awake() {
    icon = &CreateSubUI("UIPropItem", node.Get()).AddUIComponent<UIPropItemComponent>();
    icon->SetScale(0.853f);
    // Added once here, because Show fetches both components without a check for null.
    mUI().AddComponent<UIGrayComponent>();
    mUI().AddComponent<UIEffectComponent>();
}

void UITurntableDrawItemComponent::Show(const TurntableData::Slot& slot) {
    const auto& prize = ConfigComponent::GetOrEmpty<turntable_drop_list>(slot.lootId);
    auto& gray = *mUI().GetComponent<UIGrayComponent>();
    // The grey is lifted before the icon changes and set again afterwards, so that it matches the
    // new prize and not the one shown before.
    gray.SetAllGray(*node, false);
    icon->Show(prize.item_id, prize.num);
    gray.SetAllGray(*node, !slot.CanDraw());
    // The effect is created for the first prize that needs it and then only switched on and off,
    // as a cell is reused when the prizes change.
    if (!sparkle && prize.is_blling == 1)
        sparkle =
            mUI().GetComponent<UIEffectComponent>()->ShowEffect("ui_effect_activity_on_offline", *effectNode);
    if (sparkle) sparkle->SetActive(prize.is_blling == 1);
}

void UITurntableDrawComponent::Awake() {
    Say({{"shopText", LanguageKey::SHOP}, {"refreshText", LanguageKey::REFRESH}});
    OnClick("drawBtn", [this] { Draw(TurntableDefine::DRAW_TYPE_ONE); });
    OnClick("draw10Btn", [this] { Draw(TurntableDefine::DRAW_TYPE_TEN); });
    OnClick("refreshBtn", [this] { Refresh(); });
    OnClick("shopBtn", [] { ShopHelper::OpenShopAsync(ShopDefine::SHOPTYPE_TURNTABLE); });
    OnClick("logBtn", [this] { UIComponent::Instance().Show("UITurntableLog", turntableType); });
    OnClick("tipBtn", [] {
        UIComponent::Instance().Show("UICommonExplain", LanguageHelper::Get(LanguageKey::TURNTABLE_TIPS_DES),
                                     LanguageHelper::Get(LanguageKey::TURNTABLE_TIPS_TITLE));
    });
}

void UITurntableDrawComponent::OnShow(const WindowData& data) {
    // Without an argument the wheel stored last remains selected.
    turntableType = data.Get<int>(0, turntableType);
    tabs->OnTabInitCallback = [](int index, UITabItemComponent& tab) {
        tab.ShowTab(LanguageHelper::Get(TurntableHelper::GetTurntableProto(wheelTypes[index]).c_draw_name));
    };
    const auto select = [this](bool isSelect, int index, UITabItemComponent&) {
        if (!isSelect) return;
        SetWheel(wheelTypes[index]);
        ShowWheel();
    };
    tabs->Init(std::ssize(wheelTypes), select, UITabComponent::Report::Changes,
               turntableType == TurntableDefine::TURNTABLE_TYPE_HIGH ? 1 : 0);
}

// Splits the work over the loading steps: first the pictures and prices, which need no wheel data,
// then the prizes, which may have to be requested.
void UITurntableDrawComponent::OnAsyncLoad(int step) {
    if (step == 1) SetWheel(turntableType);
    if (step == 2) ShowWheel();
}

void UITurntableDrawComponent::OnHide2Show() {
    // The prizes may have arrived while another window covered this one.
    if (cells.empty()) ShowWheel();
}

// If the wheel isn't stored yet, nothing is drawn now. TURNTABLE_DRAW_UPDATEDATA later leads to
// OnChangeData.
void UITurntableDrawComponent::ShowWheel() {
    if (Turntable().GetTurntableData(turntableType)) {
        OnChangeData();
    } else {
        Turntable().SendGetTurntableDataRequest().Forget();
    }
}

void UITurntableDrawComponent::AddListener() {
    Listen(EventIdType::TURNTABLE_DRAW_UPDATEDATA, [this] { OnChangeData(); });
    Listen(EventIdType::TURNTABLE_DRAW_RESULT,
           [this](int drawType, int slotId, const Rewards& rewards) { OnResult(drawType, slotId, rewards); });
    // The countdown restarts at once, but the new prizes appear at the middle of the animation,
    // half a second into its one second, while the wheel is moving.
    Listen(EventIdType::TURNTABLE_DRAW_REFRESH, [this] {
        CheckCountdown();
        wheel->Play(
            0, TurntableAniComponent::Spin::Refresh, [this] { OnChangeData(); }, [] {});
    });
    Listen(EventIdType::ITEM_DATA_CHANGE, [this] { ShowCosts(); });
    ShowCosts();  // the player may have bought tickets in the shop, or a VIP level
}

void UITurntableDrawComponent::SetWheel(int type) {
    turntableType = type;
    const bool isHigh = type == TurntableDefine::TURNTABLE_TYPE_HIGH;
    using Key = LanguageKey;
    drawText->SetText(
        LanguageHelper::Get(isHigh ? Key::TURNTABLE_BUTTON_EXTREME_1 : Key::TURNTABLE_BUTTON_ORDINARY_1));
    draw10Text->SetText(
        LanguageHelper::Get(isHigh ? Key::TURNTABLE_BUTTON_EXTREME_2 : Key::TURNTABLE_BUTTON_ORDINARY_2));
    const std::string sprite = "Level_" + std::to_string(isHigh ? 2 : 1) + "_turntable";
    auto& atlas = mUI().AtlasComponent();
    frameImg->SetSprite(atlas.GetTurntableSprite(sprite));
    turntableImg->SetSprite(atlas.GetTurntableSprite(sprite + "_bg"));
    arrowImg->SetSprite(atlas.GetTurntableSprite(sprite + "_arrow"));
    arrowBgImg->SetSprite(atlas.GetTurntableSprite(sprite + "_arrow_bg"));
    if (normal) normal->SetActive(!isHigh);
    if (high) high->SetActive(isHigh);
    // The last spin may have left the wheel at another sector. At angle 0 the first slot is at the
    // top again, and the frame around the old prize no longer fits.
    wheel->mUI().RootObject->transform.SetLocalEulerAngles({});
    selectFrame->SetActive(false);
    ShowCosts();
}

void UITurntableDrawComponent::ShowCosts() {
    // Ten spins are open to everyone on the high wheel, but depend on the VIP level on the normal
    // one.
    draw10Btn->SetActive(turntableType == TurntableDefine::TURNTABLE_TYPE_HIGH ||
                         VipHelper::TurntableDrawTenIsOpen());
    const auto show = [this](int drawType, Image& icon, Text& number, SceneObject& button) {
        const std::vector<int> cost = TurntableHelper::CostOf(turntableType, drawType);
        const bool canPay = GameResHelper::CheckItemCost(cost);
        icon.SetSprite(GameResHelper::GetResIcon(mUI(), ResourceDefine::ITEM, At(cost, 0)));
        number.SetText(std::to_string(At(cost, 1)));
        number.SetColor(canPay ? ColorHelper::White : ColorHelper::Red);
        RedDotComponent::On(mUI()).SetRedDotActive(button, canPay);
    };
    show(TurntableDefine::DRAW_TYPE_ONE, *oneCostItemIcon, *oneCostItemNumText, *drawBtn);
    show(TurntableDefine::DRAW_TYPE_TEN, *tenCostItemIcon, *tenCostItemNumText, *draw10Btn);
    const std::vector<int> cost = RefreshCost(turntableType);
    itemIcon->SetSprite(GameResHelper::GetResIcon(mUI(), ResourceDefine::ITEM, At(cost, 0)));
    itemNumText->SetText(std::to_string(At(cost, 1)));
}

void UITurntableDrawComponent::OnChangeData() {
    CheckCountdown();
    ShowSlots();
}

// Shows the refresh price only while the free refresh is still ahead. A wheel that hasn't arrived
// counts as ended at 0, so its price is hidden.
void UITurntableDrawComponent::CheckCountdown() {
    const TurntableData* const data = Turntable().GetTurntableData(turntableType);
    const std::int64_t end = data ? data->RefreshEndTime : 0;
    const bool isRunning = TimeHelper::ServerNowSeconds() < end;
    itemGroup->SetActive(isRunning);
    timeText->SetText(TimeHelper::FormatSeconds(0));
    CountDown({.EndTime = end,
               .OnTick = [this](int left) { timeText->SetText(TimeHelper::FormatSeconds(left)); },
               .OnFinish =
                   [this, isRunning] {
                       // When a running countdown ends, this second pass hides the price. For an
                       // end already past, isRunning is false, which keeps the two from calling
                       // each other without end.
                       if (isRunning) CheckCountdown();
                   }});
}

void UITurntableDrawComponent::ShowSlots() {
    const TurntableData* const data = Turntable().GetTurntableData(turntableType);
    if (!data) return;
    const int places = nodes->ChildCount();
    if (std::ssize(data->slots) > places)
        Log::Error(Engine::Format("the wheel template has {0} places, but the server has sent {1} prizes",
                                  places, data->slots.size()));
    // Cells are created in order as they are needed and never removed. With 8 places, 6 prizes
    // create cells 0 to 5 and the loop stops at 6. If 5 prizes follow, cell 5 is hidden, and 8
    // prizes would later show it again and add cells 6 and 7. Prizes beyond the last place aren't
    // shown.
    for (int i = 0; i < places; ++i) {
        const bool isTaken = i < std::ssize(data->slots);
        if (isTaken && i == std::ssize(cells)) {
            cells.push_back(&CreateSubUI("UITurntableDrawItem", nodes->Child(i))
                                 .AddUIComponent<UITurntableDrawItemComponent>());
        }
        if (i >= std::ssize(cells)) break;
        cells[i]->mUI().SetActive(isTaken);
        if (isTaken) cells[i]->Show(data->slots[i]);
    }
}

void UITurntableDrawComponent::Draw(int drawType) {
    // Without prizes, load them again: the player mustn't pay for what isn't shown.
    if (!Turntable().GetTurntableData(turntableType)) return ShowWheel();
    if (!CanPay(TurntableHelper::CostOf(turntableType, drawType))) return;
    // The reply arrives in OnResult through TURNTABLE_DRAW_RESULT.
    Turntable().SendDrawTurntableRequest(turntableType, drawType).Forget();
}

void UITurntableDrawComponent::OnResult(int drawType, int slotId, const Rewards& rewards) {
    int sector = 0;
    if (const TurntableData* const data = Turntable().GetTurntableData(turntableType)) {
        // The distance from the first slot is the sector: the third slot gives 2. If the id isn't
        // found, the sector stays 0.
        if (const auto* slot = data->Find(slotId)) sector = static_cast<int>(slot - data->slots.data());
    }
    using Spin = TurntableAniComponent::Spin;
    if (drawType != TurntableDefine::DRAW_TYPE_ONE) {
        // Ten spins show their rewards after 2 of the 3 seconds, while a single spin waits for the
        // wheel to stop. The lambdas copy the rewards, since they run long after this call has
        // returned.
        wheel->Play(
            sector, Spin::Ten, [this, rewards] { ShowResult(rewards); }, [] {});
        return;
    }
    wheel->Play(
        sector, Spin::One, [] {},
        [this, rewards] {
            // Done only now that the wheel is at rest, so that the frame takes the final place of
            // selectNode.
            selectFrame->transform.SetPosition(selectNode->transform.Position());
            selectFrame->transform.SetRotation(selectNode->transform.Rotation());
            selectFrame->SetActive(true);
            ShowResult(rewards);
        });
}

void UITurntableDrawComponent::ShowResult(const Rewards& rewards) {
    // The reward window may outlast this one, so the callback holds a handle and checks it before
    // touching the frame.
    const auto hideFrame = [frame = Engine::Handle(selectFrame.Get())] {
        if (frame) frame->SetActive(false);
    };
    UIComponent::Instance().Show("UIReward", rewards, LanguageHelper::Get(LanguageKey::DROP_REWARD),
                                 UIRewardComponent::Action(hideFrame));
    // A push for a wheel already known raises no event, so this is where a prize that has reached
    // its limit turns grey after a spin.
    ShowSlots();
}

void UITurntableDrawComponent::Refresh() {
    if (!Turntable().GetTurntableData(turntableType)) return ShowWheel();
    // Both lambdas copy the type, so the question, its price and the request concern the same
    // wheel even if turntableType changes in between.
    AskPlayer([type = turntableType] { return OfferToRefresh(type); },
              [type = turntableType] { Turntable().SendTurntableRefreshRequest(type).Forget(); });
}

}  // namespace Hotfix
