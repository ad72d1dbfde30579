/*
 * Drives the friend window by switching between four views and passing data events on to them.
 * OnShow initialises the tab bar, whose selection callback leads to ShowTab, and ShowTab records
 * the current tab and fills its view. Later events go through RefreshTab or directly to a view,
 * mostly depending on which tab is current. The tab's index is the shared key, so the tab table,
 * the enum and the array of views must keep the same order.
 */
#include "Hotfix/Social/Windows/UIFriendComponent.h"

#include "Hotfix/Bag/ItemDefine.h"
#include "Hotfix/Config/LanguageHelper.h"
#include "Hotfix/Social/Events.h"
#include "Hotfix/Widgets/RedDotComponent.h"

namespace Hotfix {
namespace {

struct Tab {
    // The title is a language key; a redDot of 0 means that the tab has no dot.
    int title, redDot;
};
constexpr Tab tabDefines[] = {{LanguageKey::FRIENDS_LIST, RedDotDefine::TYPE_FRIEND},
                              {LanguageKey::FRIENDS_RECOMMEND, 0},
                              {LanguageKey::FRIENDS_REQUEST, RedDotDefine::TYPE_FRIEND_REQUEST},
                              {LanguageKey::FRIENDS_EXPLORE, RedDotDefine::TYPE_FRIEND_WELFARE}};
enum : int { listTab, recommendTab, requestTab, welfareTab };

}  // namespace

void UIFriendComponent::Awake() {
    OnClick("CloseBtn", [this] { Close(); });
    // Has to be set before OnShow calls Init, which builds the tabs.
    tabs->OnTabInitCallback = [this](int index, UITabItemComponent& tab) {
        const UI* const views[] = {&friendListView->mUI(), &recommendView->mUI(), &requestView->mUI(),
                                   &welfareView->mUI()};
        const auto& define = tabDefines[index];
        tab.ShowTab(LanguageHelper::Get(define.title));
        tab.SetTargetView(views[index]->RootObject.Get());
        if (define.redDot != 0) RedDotComponent::On(mUI()).Regist(define.redDot, *tab.mUI().RootObject);
    };
}

void UIFriendComponent::OnShow(const WindowData& data) {
    const auto select = [this](bool isSelect, int index, UITabItemComponent&) {
        // Deselected tabs are reported too, and so is a tab that is already current; neither may
        // load a view again.
        if (!isSelect || index == curTabIndex) return;
        ShowTab(index);
    };
    curTabIndex = -1;  // OnShow is called again if the window is reopened while it is covered
    // Keeps an unsuitable argument within the table: -1 becomes 0 and 7 becomes 3.
    const int start = std::clamp(data.Get<int>(0), 0, static_cast<int>(std::size(tabDefines)) - 1);
    // The initial state is reported as well, and that is what loads the first view. The report
    // gets past the check in `select` because curTabIndex was reset to -1.
    tabs->Init(static_cast<int>(std::size(tabDefines)), select, UITabComponent::Report::InitialStatesToo,
               start);
}

void UIFriendComponent::ShowTab(int index) {
    // Must come before the assignment, as it asks for the tab that is being left.
    if (curTabIndex == welfareTab) welfareView->Hide();
    curTabIndex = index;
    if (index == listTab) friendListView->Show();
    if (index == recommendTab) recommendView->Show();
    if (index == requestTab) requestView->Show();
    if (index == welfareTab) welfareView->Show();
}

// The welfare view gets a full Show because OnHide has told it that the window was hidden; the
// others only renew their data.
void UIFriendComponent::RefreshTab() {
    if (curTabIndex == listTab) friendListView->Refresh();
    if (curTabIndex == recommendTab) recommendView->Refresh();
    if (curTabIndex == requestTab) requestView->Refresh();
    if (curTabIndex == welfareTab) welfareView->Show();
}

void UIFriendComponent::AddListener() {
    Listen(EventIdType::UPDATE_FRIENDS, [this] {
        if (curTabIndex != welfareTab) RefreshTab();
    });
    Listen(EventIdType::UPDATE_FRIEND_REQUESTS, [this] {
        if (curTabIndex == requestTab) RefreshTab();
    });
    // Both views display the energy, so both are updated whichever tab is current.
    Listen(EventIdType::UPDATE_FRIEND_ENERGY, [this] {
        friendListView->UpdateEnergy();
        welfareView->UpdateEnergy();
    });
    Listen(EventIdType::UPDATE_FRIEND_BOSS, [this] {
        if (curTabIndex == welfareTab) welfareView->Refresh();
    });
    Listen(EventIdType::CURRENCY_DATA_CHANGE, [this](int tid, std::int64_t) {
        if (tid == CurrencyDefine::FriendHeart) friendListView->UpdateHeart();
    });
}

void UIFriendComponent::OnDestory() {
    // The component may already be gone when the scene is torn down, so its absence is accepted
    // here.
    if (auto* const friends = FriendComponent::InstanceOrNone()) friends->ClearViewDataCache();
}

}  // namespace Hotfix
