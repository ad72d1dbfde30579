/*
 * Places and sizes the frame's "window" part, both values being passed on unchanged.
 */
#include "Hotfix/Widgets/UIWindowBgComponent.h"

namespace Hotfix {

void UIWindowBgComponent::SetWindow(Engine::Vector2 anchoredPosition, Engine::Vector2 sizeDelta) {
    window->transform.SetAnchoredPosition(anchoredPosition);
    window->transform.SetSizeDelta(sizeDelta);
}

}  // namespace Hotfix
