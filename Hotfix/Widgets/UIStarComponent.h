#pragma once

#include "Hotfix/UI/AUIBaseComponent.h"

namespace Hotfix {

enum class StarType { Default, Role, Equip };

// The number of stars of an item or hero, as a strip of up to ten. Heroes with more have a badge with the
// number instead. The template is "UIStars".
class UIStarComponent : public AUIBaseComponent {
public:
    static constexpr int ROLE_HIGH_LIMIT = 10;

    // Shows none if the number is less than 1.
    void ShowStars(int numb, StarType starType);

private:
    Part<Image> starsImg = Require("starsImg");
    Part<SceneObject> roleHighStar = Require("roleHighStar");
    Part<Text> roleNumbTxt = Require("roleNumbTxt");
};

// A single star of a row.
class UIStarItem : public AUIBaseComponent {
public:
    void Show(Engine::Sprite* starName, float width);
    void Hide() { icon->Owner().SetActive(false); }
    void SetWidth(float width) { icon->Owner().transform.SetSize({width, width}); }

private:
    Part<Image> icon = Require("icon");
};

}  // namespace Hotfix
