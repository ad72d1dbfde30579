#pragma once

#include <span>

#include "Hotfix/Heroes/RoleDefine.h"
#include "Hotfix/Widgets/ItemGroup.h"

namespace Hotfix {

// An element in a filter of heroes. The template is "UIRaceItem".
class UIRaceItemComponent : public AUIBaseComponent {
public:
    void Show(int raceId);
    void SetSelectActive(bool isActive) { select->SetActive(isActive); }

private:
    Part<Image> icon = Require("icon");
    Part<SceneObject> select = Require("select");
};

// A filter for lists of heroes: a row of all elements, one of which is selected, at first 0 (all).
//
//     Part<UIRaceGroupComponent> races = Require("raceGrid");  // its first child is a "UIRaceItem"
//
//     races->OnSelect = [this](int race) { … RoleComponent::FiltRoleListByRace(heroes, race) … };
class UIRaceGroupComponent : public AUIBaseComponent {
public:
    void Awake();
    Callback<void(int race)> OnSelect;  // called when the player selects another one
    // If true, a touch of the selected element selects 0 (all) again. If false, it does nothing.
    bool isToggle = false;

    // Replaces the elements and selects the first one.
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
