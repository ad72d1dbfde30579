#pragma once

#include "Hotfix/Heroes/Windows/UIRoleHeadItemComponent.h"
#include "Hotfix/Widgets/UIEmptyTipComponent.h"

namespace Hotfix {

// The argument of "UIRoleCostSelect".
struct RoleCostSelectData {
    std::vector<CreatureData*> candidates;
    std::vector<std::string> chosen;  // at the beginning, by sid
    int maxCount = 1;
    // Called when the player confirms his choice, but not when he goes back.
    Callback<void(std::vector<std::string> sids)> callback;
};

// Lets the player choose heroes to consume, in the order of his touches. Heroes in a team can't be chosen.
//
//     UIComponent::Instance().Show("UIRoleCostSelect",
//                                  RoleCostSelectData{heroes, *slot.Sids, slot.NeedNum,
//                                                     [this](std::vector<std::string> sids) { … }});
class UIRoleCostSelectComponent : public AUIBaseComponent {
public:
    void Awake();
    void OnShow(const WindowData& data) override;
    void AddListener() override;

private:
    void Render(UIRoleHeadItemComponent& head, CreatureData& role) const;
    void OnTouch(CreatureData& role);
    void ShowCandidates();

    Part<RoleHeadList> list = Require("role_list");
    Part<UIEmptyTipComponent> emptyTip = Require("emptyTip");
    RoleCostSelectData data;
    std::vector<Ref<CreatureData>> roles;
};

}  // namespace Hotfix
