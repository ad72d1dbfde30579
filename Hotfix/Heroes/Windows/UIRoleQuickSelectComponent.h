#pragma once

#include "Hotfix/Heroes/Windows/UIRaceItemComponent.h"
#include "Hotfix/Heroes/Windows/UIRoleHeadItemComponent.h"

namespace Hotfix {

// A panel of heroes to choose from, below another window. That window draws the portraits, handles touches,
// closes the panel by name, and redraws heroes that it has added or removed:
//
//     using Picker = UIRoleQuickSelectComponent;
//     UIComponent::Instance().Show("UIRoleQuickSelect", Picker::HeadAction([this](auto& head, auto& role) {
//                                      head.Show(role);
//                                      head.SetMarkActive(IsChosen(role));
//                                  }),
//                                  Picker::HeadAction([this](auto&, auto& role) { Take(role); }), heroes);
//
// Without a list it offers all heroes; without a callback for drawing it shows plain portraits.
class UIRoleQuickSelectComponent : public AUIBaseComponent {
public:
    using HeadAction = Callback<void(UIRoleHeadItemComponent& head, CreatureData& role)>;
    using Heroes = std::vector<CreatureData*>;

    void Awake();
    void OnShow(const WindowData& data) override;
    void AddListener() override;
    void RefreshCellByData(CreatureData& role) { list->RefreshCellByData(&role); }

private:
    Heroes HeroesOfRace() const;

    Part<UIRaceGroupComponent> races = Require("raceGrid");
    Part<RoleHeadList> list = Require("LoopList");
    HeadAction onHeadIconRender, onHeadIconClick;
    std::vector<Ref<CreatureData>> roleList;
};

}  // namespace Hotfix
