/*
 * Builds a tab for each activity and switches between their views. ShowActivities stores the list
 * before it sets up the tabs, because the callbacks look up activities by tab index. Select then
 * does the work of a visit, both for the first tab and for later choices.
 */
#include "Hotfix/Activities/Windows/UIActivityHubComponent.h"

#include "Hotfix/Player/DataCollectHelper.h"
#include "Hotfix/Res/AtlasComponent.h"
#include "Hotfix/Widgets/RedDotComponent.h"

namespace Hotfix {

void UIActivityHubComponent::ShowActivities(int newHub, std::vector<Activity> newActivities) {
    hub = newHub;
    activities = std::move(newActivities);
    // No view is selected yet. An index from the previous list could lie beyond the end of the new
    // one when Select hides the old view.
    curTabIndex = -1;
    for (const Activity& activity : activities) activity.view->SetActive(false);
    tabs->OnTabInitCallback = [this](int index, UITabItemComponent& tab) {
        const Activity& activity = activities[static_cast<std::size_t>(index)];
        tab.ShowTab(activity.title);
        tab.SetStyleIcon(mUI().AtlasComponent().GetActivitySprite(activity.icon));
        const int dot = RedDotDefine::GetActivityKey(hub, index);
        RedDotDataManager::Instance().RegistRedDot(RedDotEntry::Fixed(dot, true));
        RedDotComponent::On(mUI()).Regist(dot, *tab.mUI().RootObject);
    };
    tabs->Init(static_cast<int>(activities.size()), [this](bool isSelect, int index, UITabItemComponent&) {
        // Selecting the current tab again would report another visit to the analytics.
        if (!isSelect || index == curTabIndex) return;
        Select(index);
    });
    if (!activities.empty()) Select(0);
}

void UIActivityHubComponent::Select(int index) {
    // Hiding comes before showing: if both activities share a view, the reverse order would leave
    // it hidden.
    if (curTabIndex >= 0) activities[static_cast<std::size_t>(curTabIndex)].view->SetActive(false);
    curTabIndex = index;
    const Activity& activity = activities[static_cast<std::size_t>(index)];
    activity.view->SetActive(true);
    RedDotDataManager::Instance().SetRedDotActive(RedDotDefine::GetActivityKey(hub, index), false);
    DataCollectHelper::OpenActivity(std::to_string(hub), activity.analyticsId);
    activity.show();
}

}  // namespace Hotfix
