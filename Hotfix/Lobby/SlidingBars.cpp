/*
 * Moves each bar off its place by `away` and gives it a half-second tween back home, which Slide
 * then plays forward to show the bar or backward to hide it.
 */
#include "Hotfix/Lobby/SlidingBars.h"

#include "Engine/Animation/Tween.h"

namespace Hotfix {

void SlidingBars::Add(Engine::SceneObject* bar, int axis, float away) {
    if (!bar) return;
    Engine::Vector2 place = bar->transform.AnchoredPosition();
    float& moved = axis == 0 ? place.x : place.y;
    const float home = moved;
    moved += away;
    bar->transform.SetAnchoredPosition(place);
    Engine::TweenAnchoredPosition(*bar, axis, home, 0.5f).SetEase(Engine::Ease::OutQuad).Keep();
    bars.emplace_back(bar);
}

void SlidingBars::Slide(bool show) const {
    for (const auto& bar : bars) {
        // The bar may have been destroyed since it was added.
        if (!bar) continue;
        if (show) {
            Engine::Tween::PlayAllForward(*bar);
        } else {
            Engine::Tween::PlayAllBackward(*bar);
        }
    }
}

}  // namespace Hotfix
