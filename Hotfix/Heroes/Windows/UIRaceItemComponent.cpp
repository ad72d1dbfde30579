#include "Hotfix/Heroes/Windows/UIRaceItemComponent.h"

#include "Hotfix/Heroes/RoleHelper.h"

namespace Hotfix {

void UIRaceItemComponent::Show(int raceId) { icon->SetSprite(RoleHelper::RoleRaceIcon(mUI(), raceId)); }

void UIRaceGroupComponent::Awake() {
    cells = &CreateSubUI(*mUI().RootObject).AddUIComponent<ItemGroup<UIRaceItemComponent>>();
    cells->cellSound = Silent;
    cells->OnCellInit = [](UIRaceItemComponent& cell, int index) {
        cell.Show(RoleDefine::RACE_ARRAY[index]);
    };
    cells->OnCellRender = [this](UIRaceItemComponent& cell, int index) {
        cell.SetSelectActive(RoleDefine::RACE_ARRAY[index] == curRace);
    };
    cells->OnCellClick = [this](UIRaceItemComponent&, SceneObject&, int index) {
        OnTouch(RoleDefine::RACE_ARRAY[index]);
    };
    Select(RoleDefine::Element_All);
}

void UIRaceGroupComponent::Select(int race) {
    curRace = race;
    cells->RefreshGroup(std::ssize(RoleDefine::RACE_ARRAY));
}

void UIRaceGroupComponent::OnTouch(int race) {
    if (race == curRace && isToggle) race = RoleDefine::Element_All;
    if (race == curRace) return;
    ClickSound().Play();
    Select(race);
    OnSelect(race);
}

}  // namespace Hotfix
