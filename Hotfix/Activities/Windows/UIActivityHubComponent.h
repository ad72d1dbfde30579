#pragma once

#include "Hotfix/Widgets/UITabComponent.h"

namespace Hotfix {

// Base class of both activity windows: a tab for each activity, and its view below. A tab has a red dot until
// it is first visited after the login. Several activities may share a view.
class UIActivityHubComponent : public AUIBaseComponent {
protected:
    struct Activity {
        std::string title;
        std::string icon;  // in the "activity" atlas
        SceneObject* view;
        std::string analyticsId;
        std::function<void()> show;
    };
    // Selects the first activity.
    void ShowActivities(int hub, std::vector<Activity> newActivities);

    Part<UITabComponent> tabs = Require("tabGroup");
    int curTabIndex = -1;

private:
    void Select(int index);

    int hub = 0;
    std::vector<Activity> activities;
};

}  // namespace Hotfix
