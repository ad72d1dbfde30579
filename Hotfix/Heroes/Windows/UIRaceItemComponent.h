#pragma once

#include <span>

#include "Hotfix/Heroes/RoleDefine.h"
#include "Hotfix/Widgets/ItemGroup.h"

namespace Hotfix {

// One element to choose heroes by. The template is "UIRaceItem".
class UIRaceItemComponent : public AUIBaseComponent {
public:
    void Show(int raceId);
    void SetSelectActive(bool isActive) { select->SetActive(isActive); }

private:
    Part<Image> icon = Require("icon");
    Part<SceneObject> select = Require("select");
};

// What narrows a list of heroes: a row of all elements, one of which is chosen, at first that for all (0).
//
//     Part<UIRaceGroupComponent> races = Require("raceGrid");  // its first child is a "UIRaceItem"
//
//     races->OnSelect = [this](int race) { … RoleComponent::FiltRoleListByRace(heroes, race) … };
class UIRaceGroupComponent : public AUIBaseComponent {
public:
    void Awake();
    Callback<void(int race)> OnSelect;  // the player has chosen another one
    // A touch of the chosen one shows all again. Otherwise it does nothing.
    bool isToggle = false;

    // Other elements, of which the first is chosen.
    void SetRaces(std::span<const int> newRaces);

    int Race() const { return curRace; }
    void Select(int race);

private:
    void OnTouch(int race);

    ItemGroup<UIRaceItemComponent>* cells = nullptr;
    std::span<const int> races = RoleDefine::RACE_ARRAY;
    int curRace = 0;
};

}  // namespace Hotfix
