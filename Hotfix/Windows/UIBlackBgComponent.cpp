/*
 * Switches the popup background between a plain image and a blurred texture, and passes clicks on
 * it to the window manager.
 */
#include "Hotfix/Windows/UIBlackBgComponent.h"

#include "Engine/Render/Material.h"
#include "Hotfix/UI/UIComponent.h"

namespace Hotfix {

void UIBlackBgComponent::Awake() {
    OnClick(
        "UIBlackBg", [] { UIComponent::Instance().OnBlackClick(); }, Press::Plain, Silent);
}

void UIBlackBgComponent::SetBlurTex(Engine::Texture* tex) {
    // Disables only the image: its object also takes the clicks and has to stay active.
    blackTex->SetEnabled(false);
    blurTex->Owner().SetActive(true);
    blurTex->SetTexture(tex);
}

void UIBlackBgComponent::CloseBlur() {
    blackTex->SetEnabled(true);
    if (auto* material = blackTex->GetMaterial()) material->SetMainTexture(nullptr);
    blurTex->Owner().SetActive(false);
}

}  // namespace Hotfix
