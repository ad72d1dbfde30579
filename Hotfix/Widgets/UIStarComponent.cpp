/*
 * Chooses between a strip sprite and a numbered badge for a star count, and shows at most one of
 * the two.
 */
#include "Hotfix/Widgets/UIStarComponent.h"

#include "Hotfix/Res/AtlasComponent.h"

namespace Hotfix {

void UIStarComponent::ShowStars(int numb, StarType starType) {
    // Ten stars still fit the strip; a hero's eleventh switches to the badge.
    const bool isHigh = starType == StarType::Role && numb > ROLE_HIGH_LIMIT;
    const bool isStrip = numb > 0 && !isHigh;
    if (isHigh) roleNumbTxt->SetText(std::to_string(numb));
    if (isStrip) {
        // Five primary stars, then five intermediate ones. For equipment, this repeats after ten.
        const int place = (numb - 1) % 10;
        // 7 stars: place 6, so "stars_intermediate_02". 13 on equipment: place 2, so
        // "stars_primary_03".
        const std::string kind = place < 5 ? "stars_primary_0" : "stars_intermediate_0";
        starsImg->SetSprite(mUI().AtlasComponent().GetCommonSprite(kind + std::to_string(place % 5 + 1)));
        starsImg->SetNativeSize();
    }
    starsImg->SetEnabled(isStrip);
    roleHighStar->SetActive(isHigh);
}

void UIStarItem::Show(Engine::Sprite* starName, float width) {
    icon->Owner().SetActive(true);
    icon->SetSprite(starName);
    SetWidth(width);
}

}  // namespace Hotfix
