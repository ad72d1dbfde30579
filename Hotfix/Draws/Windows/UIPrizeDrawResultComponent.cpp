/*
 * Runs a hero draw on screen: the opening animation, the cards face down, then the wait until the
 * player has flipped them. OnShow and ShowAgain both lead to Reveal, which resets the window,
 * builds the cards during the animation, deals them and waits for allFlipped. Each card reports
 * through rotateComplete, which counts unflipped down to 0 and so ends that wait. The cards stay
 * in oneCard and tenCards for later draws.
 */
#include "Hotfix/Draws/Windows/UIPrizeDrawResultComponent.h"

#include "Engine/Ui/Image.h"
#include "Hotfix/Config/LanguageHelper.h"
#include "Hotfix/Core/Game.h"
#include "Hotfix/Core/GameDefine.h"
#include "Hotfix/Core/Log.h"
#include "Hotfix/Draws/Windows/UIPrizeDrawComponent.h"
#include "Hotfix/Net/TimeHelper.h"
#include "Hotfix/Res/AssetNames.h"
#include "Hotfix/Res/AtlasComponent.h"
#include "Hotfix/Res/UIAssetComponent.h"
#include "Hotfix/UI/UIAnimatorComponent.h"
#include "Hotfix/UI/UIComponent.h"
#include "Model/Core/TimerComponent.h"

namespace Hotfix {
namespace {

constexpr int rarePool = 2;
constexpr const char* opening = "UIShowResult";
constexpr int dealPause = 150;  // between groups of cards, in milliseconds

}  // namespace

void UIPrizeDrawResultComponent::Awake() {
    Say({{"receiveTxt", LanguageKey::DRAW_CARD_CONFIRM},
         {"autoTxt", LanguageKey::PRIZE_DRAW_RESULT_GET_ALL},
         {"freeTxt", LanguageKey::FREE}});
    OnClick("autoBtn", [this] { FlipAll(); });
    OnClick("closeBtn", [this] { Close(); });
    OnClick("againBtn", [] {
        if (auto* const draws = UIComponent::Instance().Get<UIPrizeDrawComponent>("UIPrizeDraw"))
            draws->FastDrawAgain();
    });
    // Registered once, but reached in each run of the opening. Reveal switches both effects off
    // beforehand, so that they start afresh.
    mUI().AnimatorComponent().AddEvent(opening, 0.01f, [this] { effect1->SetActive(true); });
    mUI().AnimatorComponent().AddEvent(opening, 2.06f, [this] { effect2->SetActive(true); });
}

void UIPrizeDrawResultComponent::OnShow(const WindowData& data) {
    Reveal(data.Get<std::vector<int>>(0), data.Get<int>(1)).Forget();
}

// Loads the look of a pool and skips this while draws come from the same pool. Pool 1 fills the
// three holders with prefabs 01 to 03, pool 2 with 04 to 06.
void UIPrizeDrawResultComponent::InitStyle(int poolId) {
    if (std::exchange(style, poolId) == poolId) return;
    if (poolId != 1 && poolId != rarePool) return;
    auto& assets = *mUI().AssetComponent();
    if (poolId == 1) {
        openAnimBgRimg->SetTexture(assets.GetTexture(BundleNameDefine::UITEXTURE_PRIZEDRAWRESULT, "bg_02"));
        resultBgImg->SetSprite(mUI().AtlasComponent().GetPrizeDrawResultSprite("BG_blue"));
    }
    int number = poolId == 1 ? 1 : 4;
    for (SceneObject* holder : {effect1.Get(), effect2.Get(), effect3.Get()}) {
        assets.GetPrefabInstance("ui_prizedraw_cardshow_0" + std::to_string(number++), holder);
    }
}

// Prepares the cards while the opening animation plays.
Engine::Task<> UIPrizeDrawResultComponent::BuildCards(std::vector<int> heroes) {
    const std::size_t count = heroes.size();
    // Keeps the cards of earlier draws and adds those that are lacking: five heroes after a draw
    // of ten create nothing. Two to nine heroes also use tenCards.
    std::vector<Card*>& cards = Cards(count);
    while (cards.size() < count) {
        SceneObject* const place =
            count == 1 ? oneNodeRoot.Get() : tenNodesRoot->Child(static_cast<int>(cards.size()));
        SceneObject* const object =
            co_await mUI().AssetComponent()->GetUIPrefabInstanceAsync("UIPrizeDrawResultMember", place);
        if (!object)
            throw std::runtime_error("UIPrizeDrawResult: can't load the template UIPrizeDrawResultMember");
        Card& card = CreateSubUI(*object).AddUIComponent<Card>();
        // Runs at the end of a flip. A card starts just one flip per deal, so it can't be counted
        // twice.
        card.rotateComplete = [this] {
            if (--unflipped == 0) allFlipped.SetResult();
        };
        card.Hide();
        cards.push_back(&card);
    }
    // One per frame: each loads a figure.
    for (std::size_t i = 0; i < count; ++i) {
        co_await TimeHelper::Timer().WaitAsync(GameDefine::FRAME_TIME_MS);
        cards[i]->SetCard(heroes[i]);
    }
}

Engine::Task<> UIPrizeDrawResultComponent::Reveal(std::vector<int> heroes, int poolId) {
    // The window has places for one card or for ten.
    const std::size_t count = std::min(heroes.size(), static_cast<std::size_t>(tenNodesRoot->ChildCount()));
    if (count == 0) {
        Log::Error(Engine::Format("UIPrizeDrawResult: the draw from pool {0} returned no heroes", poolId));
        co_return Close();
    }
    SetButtons(Buttons::None);
    for (SceneObject* effect : {effect1.Get(), effect2.Get()}) effect->SetActive(false);
    // Must come before SetCard, because Hide finds the lights to switch off by the quality of the
    // old hero. Both lists are hidden, since the former draw may have had another size.
    for (const auto* cards : {&oneCard, &tenCards}) {
        for (Card* card : *cards) card->Hide();
    }
    InitStyle(poolId);
    heroes.resize(count);
    auto building = BuildCards(std::move(heroes));
    openAnimObj->SetActive(true);
    result->SetActive(false);
    ClickSound{poolId == rarePool ? SoundDefine::UI_DRAW_HERO_RARE : SoundDefine::UI_DRAW_HERO_NORMAL}.Play();
    co_await Engine::Answer<bool>(
        [this](auto answer) { mUI().AnimatorComponent().Play(opening, [answer] { answer(true); }); });
    // The result needs both the end of the animation and the finished cards. If loading is slower,
    // the opening stays on screen until it is done.
    co_await building;

    openAnimObj->SetActive(false);
    result->SetActive(true);
    oneNodeRoot->SetActive(count == 1);
    tenNodesRoot->SetActive(count > 1);
    // Set before dealing, since each flip counts down from here. The completion of a former draw
    // is already done, so without a new one the wait below would end at once.
    unflipped = count;
    allFlipped = Engine::Completion<>();
    co_await DealCards(count);
    co_await allFlipped.Wait();
    SetButtons(Buttons::Done);
    Game::EventSystem().Run(EventIdType::GUIDE_PASS, std::vector<std::string>{"UIPrizeDrawDisplayFinish"});
}

// Puts down three cards at a time: ten cards pause after the 3rd, 6th, 9th and 10th, 600 ms in
// all. A single card has no pause and no button to flip all.
Engine::Task<> UIPrizeDrawResultComponent::DealCards(std::size_t count) {
    auto& lock = *inputLock->Get<Engine::Graphic>();
    lock.SetEnabled(true);
    constexpr std::size_t group = 3;
    for (std::size_t i = 0; i < count; ++i) {
        Cards(count)[i]->Deal();
        if (count > 1 && (i % group == group - 1 || i + 1 == count))
            co_await TimeHelper::Timer().WaitAsync(dealPause);
    }
    if (count > 1) SetButtons(Buttons::FlipAll);
    lock.SetEnabled(false);
}

// Cards that the player has already flipped ignore the call, so they aren't turned or counted
// again.
void UIPrizeDrawResultComponent::FlipAll() {
    SetButtons(Buttons::None);
    for (Card* card : tenCards) card->PlayRotateAnim();
}

void UIPrizeDrawResultComponent::SetButtons(Buttons buttons) {
    btnGroup1->SetActive(buttons == Buttons::FlipAll);
    btnGroup2->SetActive(buttons == Buttons::Done);
}

void UIPrizeDrawResultComponent::ShowFree() {
    payIconImg->Owner().Parent()->SetActive(false);
    recruitTxt->Owner().SetActive(false);
    freeTxt->Owner().SetActive(true);
}

void UIPrizeDrawResultComponent::ShowPrice(const std::vector<int>& price, int label) {
    payIconImg->Owner().Parent()->SetActive(true);
    recruitTxt->Owner().SetActive(true);
    freeTxt->Owner().SetActive(false);
    recruitTxt->SetText(LanguageHelper::Get(label));
    PriceLabel{*payIconImg, *payNumbTxt}.Show(mUI(), price);
}

}  // namespace Hotfix
