#pragma once

#include "Hotfix/Heroes/Windows/UIRoleHeadItemComponent.h"
#include "Hotfix/Widgets/UIEmptyTipComponent.h"

namespace Hotfix {

// What "UIRoleCostSelect" is opened with.
struct RoleCostSelectData {
    std::vector<CreatureData*> candidates;
    std::vector<std::string> chosen;  // already, by sid
    int maxCount = 1;
    // Told when the player is done, not when he goes back.
    Callback<void(std::vector<std::string> sids)> callback;
};

// The player chooses heroes to give up, in the order in which he touches them. Those in a team stay.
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
