#pragma once

#include "Hotfix/UI/AUIBaseComponent.h"

namespace Hotfix {

// Shows the reward of a guide. The server has already given it when the guide began.
class UIGuideRewardComponent : public AUIBaseComponent {
public:
    void Awake();
    void OnShow(const WindowData& data) override { guideGroupId = data.Get<int>(0); }

private:
    void Take();

    Part<Text> getTxt = Find("getTxt");
    int guideGroupId = 0;
    bool playAniming = false;  // was tapped
};

}  // namespace Hotfix
