/*
 * Builds the stall window and registers it. Awake connects the parts once, and OnShow starts the
 * countdown whenever the window is shown. A chosen tab leads to Fill, which makes the goods for
 * that page and hands them to the list; the list draws each of them through a cell component, and
 * a click on a cell asks the player to confirm an offer.
 */
#include "Hotfix/Bag/ItemHelper.h"
#include "Hotfix/Bag/Trade.h"
#include "Hotfix/Icons/UICommonIconComponent.h"
#include "Hotfix/Icons/UICostItemComponent.h"
#include "Hotfix/Net/TimeHelper.h"
#include "Hotfix/UI/ShowSystemTips.h"
#include "Hotfix/Widgets/LoopList.h"
#include "Hotfix/Widgets/RedDotComponent.h"
#include "Hotfix/Widgets/UIEmptyTipComponent.h"
#include "Hotfix/Widgets/UITabComponent.h"
#include "Tests/Gallery/Samples.h"

// A small window with the usual parts, as an example: tabs, a long list and what replaces it while it is
// empty, prices, a countdown, a red dot and a confirmation.
namespace Hotfix {
namespace {

constexpr int gold = 1010001;

struct Goods {
    int item, count;
    std::int64_t price;
    bool operator==(const Goods&) const = default;
};

class UIGoodsComponent : public AUIBaseComponent {
public:
    void Awake() { buyText->SetText("Buy"); }
    void Show(const Goods& goods) {
        icon->ShowItemByConfig(goods.item, goods.count);
        nameText->SetText(ItemHelper::GetItemName(goods.item));
        // The last number is fixed. Prices rise in steps of 1200, so the fourth row at 4800 is
        // still below it and the fifth at 6000 is above.
        cost->ShowByItem(gold, goods.price, 5000);
    }

private:
    Part<UICommonIconComponent> icon = Require("icon");
    Part<UICostItemComponent> cost = Require("cost");
    Part<Text> nameText = Require("nameText"), buyText = Require("buyText");
};

class UISampleListComponent : public AUIBaseComponent {
public:
    void Awake() {
        titleText->SetText("The stall");
        OnClick("closeBtn", [this] { Close(); });

        // The callbacks are set before the list is filled, so the first cells are already drawn
        // with them.
        list->OnCellRender = [](UIGoodsComponent& cell, const Goods& item) { cell.Show(item); };
        list->OnCellClick = [](UIGoodsComponent&, SceneObject&, const Goods& item) {
            const Offer offer{.thing = AmountText(item.item, item.count), .item = gold, .price = item.price};
            // The offer is copied into the function, because the question can still be open when
            // this callback has returned.
            AskPlayer([offer] { return offer; }, [] { ShowSystemTips(LanguageKey::COMING_SOON); });
        };

        tabs->OnTabInitCallback = [](int index, UITabItemComponent& tab) {
            tab.ShowTab(std::array{"Potions", "Treasures", "Tickets"}[index]);
        };
        tabs->Init(3, [this](bool isSelect, int index, UITabItemComponent&) {
            // The callback also reports tabs that lose the selection; only the one that gains it
            // may fill the list.
            if (isSelect) Fill(index);
        });
        Fill(0);
        // The second tab carries the dot, so this must come after Init has made the tabs.
        RedDotComponent::On(mUI()).Regist(RedDotDefine::TYPE_ACTIVITY_ONE,
                                          *tabs->GetTabItem(1)->mUI().RootObject);
    }
    void OnShow(const WindowData&) override {
        // Counts down 300 seconds from the moment of showing, so each opening starts again at five
        // minutes.
        CountDown({.EndTime = TimeHelper::ServerNowSeconds() + 300, .OnTick = [this](int left) {
                       timeText->SetText("New goods in " + TimeHelper::FormatSeconds(left));
                   }});
    }

private:
    void Fill(int page) {
        constexpr std::array kinds{1050101, 1010002};
        std::vector<Goods> items;
        // Only pages 0 and 1 have a kind. For page 2 the condition fails before kinds is read, so
        // the list stays empty and the tip takes its place. On the other pages, row i offers i
        // pieces for 1200 * i, such as 10 for 12000.
        for (int i = 1; i <= 1000 && page < std::ssize(kinds); ++i) {
            items.push_back({kinds[page], i, 1200 * i});
        }
        emptyTip->SetActive(items.empty());
        list->ObjectsToFill(items);
    }

    Part<Text> titleText = Require("titleText"), timeText = Require("timeText");
    Part<UITabComponent> tabs = Require("tabs");
    Part<LoopList<UIGoodsComponent, Goods>> list = Require("goods");
    Part<UIEmptyTipComponent> emptyTip = Require("emptyTip");
};

}  // namespace
}  // namespace Hotfix

// The class is hidden in an unnamed namespace, so this function is the way to register it from
// elsewhere.
void AddStall(Framework::Registry& registry) { Hotfix::AddWindow<Hotfix::UISampleListComponent>(registry); }
