#pragma once

#include "Hotfix/UI/AUIBaseComponent.h"

namespace Engine {
class Texture;
}

namespace Hotfix {

// The background behind the front popup: black, or a blurred screenshot. The window manager moves it, and
// handles clicks on it.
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
