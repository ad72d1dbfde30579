#pragma once

#include "Hotfix/Widgets/UITabComponent.h"

namespace Hotfix {

// What the two windows of activities share: a tab for each activity, with a red dot until its first visit
// after the login, and below it the activity's view. Two activities may share a view.
class UIActivityHubComponent : public AUIBaseComponent {
protected:
    struct Activity {
        std::string title;
        std::string icon;  // of the "activity" atlas
        SceneObject* view;
        std::string analyticsId;
        std::function<void()> show;
    };
    // The first one is shown at once.
    void ShowActivities(int hub, std::vector<Activity> newActivities);

    Part<UITabComponent> tabs = Require("tabGroup");
    int curTabIndex = -1;

private:
    void Select(int index);

    int hub = 0;
    std::vector<Activity> activities;
};

}  // namespace Hotfix
