#pragma once

#include "Hotfix/UI/AUIBaseComponent.h"

namespace Hotfix {

enum class StarType { Default, Role, Equip };

// How many stars something has, as one strip of up to ten. Heroes above that wear a badge with the number.
// The template is "UIStars".
class UIStarComponent : public AUIBaseComponent {
public:
    static constexpr int ROLE_HIGH_LIMIT = 10;

    // None for a number below 1.
    void ShowStars(int numb, StarType starType);

private:
    Part<Image> starsImg = Require("starsImg");
    Part<SceneObject> roleHighStar = Require("roleHighStar");
    Part<Text> roleNumbTxt = Require("roleNumbTxt");
};

// One star of a row, as large as it is to be.
class UIStarItem : public AUIBaseComponent {
public:
    void Show(Engine::Sprite* starName, float width);
    void Hide() { icon->Owner().SetActive(false); }
    void SetWidth(float width) { icon->Owner().transform.SetSize({width, width}); }

private:
    Part<Image> icon = Require("icon");
};

}  // namespace Hotfix
