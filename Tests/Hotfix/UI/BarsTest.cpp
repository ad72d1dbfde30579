/*
 * Checks which currencies the top bar shows as the window next to it changes, and how it writes
 * their amounts. Item pushes are built by hand and given straight to ItemComponent, so no login is
 * involved.
 */
#include "Hotfix/Bag/Windows/UITopInformationComponent.h"

#include "Hotfix/Bag/ItemComponent.h"
#include "Hotfix/Bag/ItemDefine.h"
#include "Hotfix/Proto/items.pb.h"
#include "Tests/Support/Windows.h"

using namespace Hotfix;

TEST(Bars, TopBarShowsTheCurrenciesOfEachWindow) {
    Windows windows;
    Windows::Manager().Show("UITopInformation");
    auto& bar = *Windows::Manager().Get<UITopInformationComponent>("UITopInformation");
    // Finds the amount through the icon: both are below the same parent. A currency without an
    // icon gives "none".
    const auto shown = [&bar](int tid) -> std::string {
        const SceneObject* const icon = bar.GetIconPosByTid(tid);
        return icon ? icon->Parent()->GetInDescendants<Text>()->GetText() : "none";
    };
    const auto own = [](int tid, int count) {
        update_item_s2c push;
        auto& item = *push.add_items();
        // The sid follows from the tid, so a second call for the same currency updates the same
        // item.
        item.set_sid(std::to_string(tid));
        item.set_tid(tid);
        item.set_count(count);
        ItemComponent::Instance().UpdateItems(push.items());
    };
    own(CurrencyDefine::Gold, 70);
    own(CurrencyDefine::Gold, 5'000'000);
    EXPECT_EQ(shown(CurrencyDefine::Gold), "5000K");
    bar.OnUpdateSiblingIndex("UITopInformation", "UITurntableDraw");
    EXPECT_EQ(shown(CurrencyDefine::Gold), "none");
    // No ticket was ever pushed, so a currency that is shown but not owned reads "0", not "none".
    EXPECT_EQ(shown(CurrencyDefine::TURNTABLEDRAW_HIGH_TICKET), "0");
    // A shop's currencies stay when their amount changes, and return with the shop.
    bar.OnUpdateSiblingIndex("UITopInformation", "UIShopView");
    bar.RefreshItems("UIShopView", {CurrencyDefine::FriendHeart});
    own(CurrencyDefine::FriendHeart, 3);
    EXPECT_EQ(shown(CurrencyDefine::FriendHeart), "3");
    bar.OnUpdateSiblingIndex("UITopInformation", "UIVip");
    EXPECT_EQ(shown(CurrencyDefine::FriendHeart), "none");
    bar.OnUpdateSiblingIndex("UITopInformation", "UIShopView");
    EXPECT_EQ(shown(CurrencyDefine::FriendHeart), "3");
}
