/*
 * Declares the friend window, which owns a tab bar and four views and shows one view at a time.
 * Hiding and showing again are handled here, while opening and switching tabs are left to the
 * source file.
 */
#pragma once

#include "Hotfix/Social/Windows/UIFriendListViewComponent.h"
#include "Hotfix/Social/Windows/UIFriendStrangerViews.h"
#include "Hotfix/Social/Windows/UIFriendWelfareViewComponent.h"
#include "Hotfix/Widgets/UITabComponent.h"

namespace Hotfix {

// The friend window: friends, recommended players, requests, and the player's own boss. Opened by
// FriendHelper::OpenFriend.
class UIFriendComponent : public AUIBaseComponent {
public:
    void Awake();
    void OnShow(const WindowData& data) override;
    // Sent whichever tab is current, so the view must cope with being told while it isn't shown.
    void OnHide() override { welfareView->MainViewOnHide(); }
    void OnHide2Show() override { RefreshTab(); }
    void AddListener() override;
    void OnDestory() override;

private:
    void ShowTab(int index);
    void RefreshTab();

    Part<UITabComponent> tabs = Require("tabGroup");
    Part<UIFriendListViewComponent> friendListView = Require("friendListViewRoot");
    Part<UIFriendRecommendViewComponent> recommendView = Require("recommendViewRoot");
    Part<UIFriendRequestViewComponent> requestView = Require("requestViewRoot");
    Part<UIFriendWelfareViewComponent> welfareView = Require("welfareViewRoot");
    // -1 until a tab is selected, then an index from 0 to 3.
    int curTabIndex = -1;
};

}  // namespace Hotfix
