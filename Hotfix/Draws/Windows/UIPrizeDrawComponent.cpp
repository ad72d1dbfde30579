/*
 * Runs the window of the draw pools, with up to two panels and a gift that is earned by score.
 * Awake fills the panels from the config and connects their buttons to Draw; Open then fetches the
 * free times and reveals them. Draw settles whether the draw is free or paid, sends it, and shows
 * the heroes in the result window. RefreshBtnTip keeps the prices in both windows in step, so it
 * runs after whatever changes the free times or the player's items.
 */
#include "Hotfix/Draws/Windows/UIPrizeDrawComponent.h"

#include "Hotfix/Bag/GameResHelper.h"
#include "Hotfix/Bag/ItemComponent.h"
#include "Hotfix/Bag/ItemDefine.h"
#include "Hotfix/Bag/ItemHelper.h"
#include "Hotfix/Bag/Trade.h"
#include "Hotfix/Config/LanguageHelper.h"
#include "Hotfix/Core/Helpers.h"
#include "Hotfix/Draws/Windows/UIPrizeDrawResultComponent.h"
#include "Hotfix/Net/Ask.h"
#include "Hotfix/Net/TimeHelper.h"
#include "Hotfix/Proto/draw.pb.h"
#include "Hotfix/Res/AssetNames.h"
#include "Hotfix/Res/UIAssetComponent.h"
#include "Hotfix/UI/ColorHelper.h"
#include "Hotfix/UI/ShowSystemTips.h"
#include "Hotfix/UI/UIComponent.h"
#include "Hotfix/UI/UIEffectComponent.h"
#include "Hotfix/Widgets/RedDotComponent.h"
#include "Hotfix/Widgets/RedDotDataManager.h"

namespace Hotfix {

void PriceLabel::Show(UI& ui, const std::vector<int>& price) const {
    icon.SetSprite(GameResHelper::GetResIcon(ui, ResourceDefine::ITEM, At(price, 0)));
    number.SetText(std::to_string(At(price, 1)));
    // A price that the player can't pay is shown in red.
    number.SetColor(GameResHelper::CheckItemCost(price) ? ColorHelper::White : ColorHelper::Red);
}

void UIPrizeDrawItemComponent::Awake() {
    Say({{"oneFreeTipTxt", LanguageKey::FREE},
         {"onePayTipTxt", LanguageKey::SUMMON},
         {"tenPayTipTxt", LanguageKey::SUMMON_TEN}});
    // Switched on once and left on: RefreshPayTip shows or hides the root that carries the dot.
    RedDotComponent::On(mUI()).SetRedDotActive(*oneFreeRoot, true);
    // `pool` and `onDraw` are read at the click, not here, because the window sets both after this
    // hook.
    OnClick("oneBtn", [this] { onDraw(pool->Id, PrizeDrawHelper::One); });
    OnClick("tenBtn", [this] { onDraw(pool->Id, PrizeDrawHelper::Ten); });
}

void UIPrizeDrawItemComponent::Init(const drawcard& newPool, std::string_view background) {
    pool = &newPool;
    // Pools with a free_time of 0 never have a free draw, so they show no countdown.
    countdownTxt->Owner().SetActive(pool->free_time != 0);
    bgRimg->SetTexture(mUI().AssetComponent()->GetTexture(BundleNameDefine::UITEXTURE_PRIZEDRAW, background));
    RefreshPayTip();
}

void UIPrizeDrawItemComponent::SetFreeTime(int time) {
    CountDown({.EndTime = time,
               .OnTick =
                   [this](int left) {
                       freeCountdown = left;
                       countdownTxt->SetText(left < 1 ? ""
                                                      : LanguageHelper::Get(LanguageKey::FREE) + " " +
                                                            TimeHelper::FormatSeconds(left));
                   },
               .OnFinish =
                   [] {
                       // Looks the window up by name, as it may be gone by now. The refresh goes
                       // through the window rather than this panel because the result window may
                       // offer the same draw.
                       if (auto* const window =
                               UIComponent::Instance().Get<UIPrizeDrawComponent>("UIPrizeDraw"))
                           window->RefreshBtnTip();
                   }});
}

void UIPrizeDrawItemComponent::RefreshPayTip() {
    oneFreeRoot->SetActive(IsFree());
    oneNotFreeRoot->SetActive(!IsFree());
    // If the pool has no such draw, the label keeps what it shows.
    if (const auto* const one = PrizeDrawHelper::GetPaymentInformation(pool->Id, PrizeDrawHelper::One))
        PriceLabel{*onePayIconImg, *onePayTxt}.Show(mUI(), *one);
    if (const auto* const ten = PrizeDrawHelper::GetPaymentInformation(pool->Id, PrizeDrawHelper::Ten))
        PriceLabel{*tenPayIconImg, *tenPayTxt}.Show(mUI(), *ten);
}

void UIPrizeDrawComponent::Awake() {
    OnClick("btnBack", [this] { Close(); });
    OnClick(*giftBtn, [this] { ClaimGift().Forget(); });
    OnClick("tipBtn", [] {
        UIComponent::Instance().Show("UICommonExplain", LanguageHelper::Get(LanguageKey::DRAW_CARD_TIPS_DES),
                                     LanguageHelper::Get(LanguageKey::DRAW_CARD_TIPS_TITLE));
    });
    for (const drawcard* pool : PrizeDrawHelper::GetAllPrizeDrawInfo()) {
        if (panels.size() == 2) break;  // the window has space for two
        // `panels` is still empty for the first pool, which therefore gets the normal card; the
        // second gets the supreme one. The insertion at the end of the pass must stay behind both
        // checks.
        Panel& panel = panels.empty() ? *normalCard : *supremeCard;
        panel.Init(*pool, panels.empty() ? "ordinary" : "advanced");
        panel.onDraw = [this](int poolId, int times) { Draw(poolId, times); };
        panels[pool->Id] = &panel;
    }
    Open().Forget();
}

void UIPrizeDrawComponent::AddListener() {
    // The player may have received tickets while another window covered this one.
    const auto refresh = [this] {
        RefreshGiftScore();
        RefreshBtnTip();
    };
    Listen(EventIdType::ITEM_DATA_CHANGE, refresh);
    refresh();
}

// The pools stay hidden until the server has said which draws are free.
Engine::Task<> UIPrizeDrawComponent::Open() {
    // If this fails, the panels appear all the same, and Draw asks again because hasFreeTimes is
    // still unset.
    co_await RequestFreeTimes();
    mUI().AddComponent<UIEffectComponent>().ShowEffect(UIEffectNameDefine::UI_PRIZEDRAW_HEROSPIN,
                                                       *effectParent);
    heroSpin->SetActive(true);
    // The number of filled panels decides: with a single pool in the config, the supreme card
    // stays hidden.
    normalCard->mUI().SetActive(!panels.empty());
    supremeCard->mUI().SetActive(panels.size() > 1);
}

Engine::Task<> UIPrizeDrawComponent::RequestFreeTimes() {
    const show_draw_card_c2s request;
    const auto reply = co_await Ask<show_draw_card_s2c>(request);
    if (!reply) co_return;
    hasFreeTimes = true;
    for (const card_info& pool : reply->cardinfos()) {
        const auto panel = panels.find(pool.card_tid());
        // The reply may name pools that have no panel here; they are skipped.
        if (panel != panels.end()) panel->second->SetFreeTime(pool.count_down());
    }
    RefreshBtnTip();
}

Engine::Task<> UIPrizeDrawComponent::Draw(int poolId, int times, Again again) {
    // Remembered before any check, as RefreshBtnTip uses them to label the button of the result
    // window.
    lastPool = poolId;
    lastTimes = times;
    const auto panel = panels.find(poolId);
    const auto* price = PrizeDrawHelper::GetPaymentInformation(poolId, times);
    if (panel == panels.end() || !price) co_return;
    if (!hasFreeTimes) co_await RequestFreeTimes();  // otherwise it might wrongly claim a free draw
    // Must follow the wait above, which may have started the panel's countdown. Only the single
    // draw can be free.
    const bool isFree = times == PrizeDrawHelper::One && panel->second->IsFree();
    if (!isFree && !GameResHelper::CheckItemCost(*price)) {
        ShowSystemTips(LanguageKey::DRAW_CARD_TIP1, ItemHelper::GetItemName(At(*price, 0)));
        co_return;
    }

    draw_card_c2s request;
    request.set_card_tid(poolId);
    // The server's draw types are 1 for the single draw and 2 for ten, not the number of heroes.
    request.set_draw_type(times == PrizeDrawHelper::One ? 1 : 2);
    request.set_is_free(isFree ? 1 : 0);
    draw_item& paid = *request.add_consumes();  // required even if the draw is free
    paid.set_tid(At(*price, 0));
    paid.set_count(At(*price, 1));
    const auto reply = co_await Ask<draw_card_s2c>(request);
    if (!reply) co_return;

    const std::vector<int> heroes(reply->role_tids().begin(), reply->role_tids().end());
    auto* const result = UIComponent::Instance().Get<UIPrizeDrawResultComponent>("UIPrizeDrawResult");
    // A repeated draw reuses the result window if it is still open. Otherwise the window is shown
    // anew.
    if (result && again == Again::Yes) {
        result->ShowAgain(heroes, poolId);
    } else {
        UIComponent::Instance().Show("UIPrizeDrawResult", heroes, poolId);
    }
    // A time below 1 leaves the panel's countdown as it is. The new one must be set before the
    // refresh below, which reads the free state.
    if (reply->count_down() >= 1) panel->second->SetFreeTime(reply->count_down());
    RefreshBtnTip();
    // The dot may have stood for the draw that was just used, so it is determined anew. Paid draws
    // skip this.
    if (isFree) RedDotDataManager::Instance().RefreshRedDot(RedDotDefine::TYPE_PRIZEDRAW);
}

void UIPrizeDrawComponent::RefreshBtnTip() {
    for (const auto& [pool, panel] : panels) panel->RefreshPayTip();
    auto* const result = UIComponent::Instance().Get<UIPrizeDrawResultComponent>("UIPrizeDrawResult");
    const auto last = panels.find(lastPool);
    const auto* const price = PrizeDrawHelper::GetPaymentInformation(lastPool, lastTimes);
    // Without an open result window, or a last draw that has a panel and a price, only the panels
    // are refreshed.
    if (!result || last == panels.end() || !price) return;
    if (lastTimes == PrizeDrawHelper::One && last->second->IsFree()) {
        result->ShowFree();
    } else {
        result->ShowPrice(*price,
                          lastTimes == PrizeDrawHelper::One ? LanguageKey::SUMMON : LanguageKey::SUMMON_TEN);
    }
}

int UIPrizeDrawComponent::CurGiftScore() {
    return static_cast<int>(GameResHelper::GetItemNum(CurrencyDefine::PrizeDrawScore));
}

void UIPrizeDrawComponent::RefreshGiftScore() {
    const auto* const gift = PrizeDrawHelper::GetScoreReward(1);
    // Without a gift in the config, the whole score display is hidden and the dot goes out. With a
    // draw_score of 100 and a score of 120, the text is "120/100" and the dot is lit.
    giftScoreTxt->Owner().Parent()->SetActive(gift != nullptr);
    if (gift) giftScoreTxt->SetText(std::to_string(CurGiftScore()) + "/" + std::to_string(gift->draw_score));
    RedDotComponent::On(mUI()).SetRedDotActive(*giftBtn, gift && CurGiftScore() >= gift->draw_score);
}

Engine::Task<> UIPrizeDrawComponent::ClaimGift() {
    const auto* const gift = PrizeDrawHelper::GetScoreReward(1);
    if (!gift) co_return;
    // Spares the server a request that can't succeed, and tells the player why.
    if (CurGiftScore() < gift->draw_score) {
        ShowSystemTips(LanguageKey::DRAW_CARD_SCORE_GIFT_TIP1);
        co_return;
    }
    get_gift_c2s request;
    request.set_pointsid(ItemComponent::Instance().GetItemSidByTid(CurrencyDefine::PrizeDrawScore));
    const auto reply = co_await Ask<get_gift_s2c>(request);
    if (!reply) co_return;
    // The score isn't refreshed here: the listener from AddListener does that when
    // ITEM_DATA_CHANGE is raised.
    ShowRewards(reply->reward());
}

}  // namespace Hotfix
