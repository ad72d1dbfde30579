#pragma once

#include "Hotfix/Activities/Windows/UIActivityFiveDayTargetComponent.h"
#include "Hotfix/Activities/Windows/UIActivityHubComponent.h"
#include "Hotfix/Activities/Windows/UIActivitySevenDaySignInComponent.h"
#include "Hotfix/Proto/activities.pb.h"

namespace Hotfix {

// The temporary activities, as listed by the server. The window closes when the first of them ends.
class UIActivityNumbOneComponent : public UIActivityHubComponent {
public:
    void Awake();
    void OnShow(const WindowData& data) override;
    void AddListener() override;
    void OnHide2Show() override;

private:
    Engine::Task<> Load(Lock lock);
    void CountToEnd();
    void UpdateCountdown();

    Part<UIActivitySevenDaySignInComponent> sevenDaySignIn = Require("sevenDaySignInView");
    Part<UIActivityFiveDayTargetComponent> fiveDayTarget = Require("fiveDayTargetView");
    bool isLoaded = false;
    std::vector<activity_info> running;  // one per tab
};

}  // namespace Hotfix
