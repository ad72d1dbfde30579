#pragma once

#include "Hotfix/Heroes/Windows/UIRaceItemComponent.h"
#include "Hotfix/Heroes/Windows/UIRoleHeadItemComponent.h"

namespace Hotfix {

// Heroes to choose from, below what another window does with them. That one says how each looks and what a
// touch does, closes it by name, and redraws the heroes that it has taken or given back:
//
//     using Picker = UIRoleQuickSelectComponent;
//     UIComponent::Instance().Show("UIRoleQuickSelect", Picker::HeadAction([this](auto& head, auto& role) {
//                                      head.Show(role);
//                                      head.SetMarkActive(IsChosen(role));
//                                  }),
//                                  Picker::HeadAction([this](auto&, auto& role) { Take(role); }), heroes);
//
// Without a list it offers the whole roster, without a look the plain heads.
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
