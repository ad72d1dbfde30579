/*
 * Swaps the banner's picture without blocking. Show records the wanted name and starts Load, which
 * applies its texture only if that name is still wanted.
 */
#include "Hotfix/Activities/Windows/UIActivityBannerComponent.h"

#include "Engine/Animation/Tween.h"
#include "Hotfix/Res/AssetNames.h"
#include "Hotfix/Res/UIAssetComponent.h"
#include "Hotfix/UI/ColorHelper.h"

namespace Hotfix {

void UIActivityBannerComponent::Show(const std::string& texture) {
    if (texture.empty() || std::exchange(shown, texture) == texture) return;
    Load(texture).Forget();
}

Engine::Task<> UIActivityBannerComponent::Load(std::string texture) {
    Engine::Texture* const loaded = co_await mUI().Window()->AssetComponent()->GetTextureAsync(
        std::string(BundleNameDefine::UITEXTURE_ACTIVITY), texture);
    // Show may have asked for another picture during the wait, and a slow older load must not
    // replace it.
    if (texture != shown) co_return;
    auto& image = *mUI().RootObject->Get<Engine::RawImage>();
    image.SetTexture(loaded);
    Engine::TweenColor(image, ColorHelper::White, 0.05f);
}

}  // namespace Hotfix
