#pragma once

#include "Hotfix/UI/AUIBaseComponent.h"

namespace Engine {
class RawImage;
class Texture;
struct PointerEvent;
}  // namespace Engine

namespace Hotfix {

// A story in pictures (`guide_poster`), which the player turns with his finger.
class UIGuidePosterComponent : public AUIBaseComponent {
public:
    void Awake();
    void OnShow(const WindowData& data) override;

private:
    enum class Turn { Forward = 1, Backward = -1 };
    void TurnPage(Turn turn);
    void OnDrag(const Engine::PointerEvent& event);

    Part<Engine::RawImage> posterRimg = Require("posterRimg");
    Part<SceneObject> footerTemp = Require("footerTemp"), footerFlag = Require("footerFlag");
    std::vector<Engine::Handle<Engine::Texture>> pages;
    std::vector<Engine::Handle<SceneObject>> footers;
    int curPageNumb = -1;
    bool pageTurning = false;  // one page a drag
};

}  // namespace Hotfix
