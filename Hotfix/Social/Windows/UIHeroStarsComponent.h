/*
 * Draws a rating as a row of stars, each either filled or empty; Show installs the drawing rule
 * first and then refreshes the group, which uses it.
 */
#pragma once

#include "Hotfix/Res/AtlasComponent.h"
#include "Hotfix/Social/HeroCommentComponent.h"
#include "Hotfix/Widgets/ItemGroup.h"

namespace Hotfix {

class UIHeroEvaluateStarItemComponent : public AUIBaseComponent {
public:
    void Show(bool isFilled) {
        icon->SetSprite(
            mUI().AtlasComponent().GetHeroEvaluateSprite(isFilled ? "evaluate_star" : "evaluate_star_bg"));
    }

private:
    Part<Image> icon = Require("icon");
};

// A rating of up to five stars.
class UIHeroStarsComponent : public ItemGroup<UIHeroEvaluateStarItemComponent> {
public:
    void Show(int stars) {
        // `stars` is captured by value because the handler outlives this call. With a rating of 3,
        // indices 0 to 2 are filled and the rest are empty.
        OnCellRender = [stars](UIHeroEvaluateStarItemComponent& star, int index) {
            star.Show(index < stars);
        };
        RefreshGroup(HeroCommentDefine::STAR_COUNT);
    }
};

}  // namespace Hotfix
