/*
 * Draws a row of elements and keeps track of the selected one. Touches go through OnTouch, which
 * reports to OnSelect, while Select called from code only redraws.
 */
#include "Hotfix/Heroes/Windows/UIRaceItemComponent.h"

#include "Hotfix/Heroes/RoleHelper.h"

namespace Hotfix {

void UIRaceItemComponent::Show(int raceId) { icon->SetSprite(RoleHelper::RoleRaceIcon(mUI(), raceId)); }

void UIRaceGroupComponent::Awake() {
    cells = &CreateSubUI(*mUI().RootObject).AddUIComponent<ItemGroup<UIRaceItemComponent>>();
    cells->cellSound = Silent;
    cells->OnCellRender = [this](UIRaceItemComponent& cell, int index) {
        cell.Show(races[index]);
        cell.SetSelectActive(races[index] == curRace);
    };
    cells->OnCellClick = [this](UIRaceItemComponent&, SceneObject&, int index) { OnTouch(races[index]); };
    Select(RoleDefine::Element_All);
}

void UIRaceGroupComponent::SetRaces(std::span<const int> newRaces) {
    // The span doesn't own the ids, so their array must outlive its use here. It must not be
    // empty, since front() is read next.
    races = newRaces;
    Select(races.front());
}

void UIRaceGroupComponent::Select(int race) {
    curRace = race;
    cells->RefreshGroup(static_cast<int>(races.size()));
}

void UIRaceGroupComponent::OnTouch(int race) {
    if (race == curRace) {
        if (!isToggle) return;
        race = RoleDefine::Element_All;
    }
    ClickSound().Play();
    Select(race);
    OnSelect(race);
}

}  // namespace Hotfix
