#pragma once

#include "Hotfix/UI/AUIBaseComponent.h"

namespace Engine {
class Texture;
}

namespace Hotfix {

// What stands behind the front popup: black, or a blurred picture of the screen. The window manager moves it,
// and gets the touches on it.
class UIBlackBgComponent : public AUIBaseComponent {
public:
    void Awake();

    void SetBlurTex(Engine::Texture* tex);
    void CloseBlur();

private:
    Part<Image> blackTex = Require("UIBlackBg");
    Part<Engine::RawImage> blurTex = Require("BlurImage");
};

}  // namespace Hotfix
