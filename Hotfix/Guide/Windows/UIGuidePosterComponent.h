#pragma once

#include "Hotfix/UI/AUIBaseComponent.h"

namespace Engine {
class RawImage;
class Texture;
struct PointerEvent;
}  // namespace Engine

namespace Hotfix {

// A picture story (`guide_poster`). The player swipes to turn its pages.
class UIGuidePosterComponent : public AUIBaseComponent {
public:
    void Awake();
    void OnShow(const WindowData& data) override;

private:
    enum class Turn { Forward = 1, Backward = -1 };
    void TurnPage(Turn turn);
    void OnDrag(const Engine::PointerEvent& event);

    Part<Engine::RawImage> posterRimg = Require("posterRimg");
    Part<Text> pageText = Find("pageText");  // the text whose key is the picture's name
    Part<SceneObject> footerTemp = Require("footerTemp"), footerFlag = Require("footerFlag");
    struct Page {
        std::string name;
        Engine::Handle<Engine::Texture> picture;
    };
    std::vector<Page> pages;
    std::vector<Engine::Handle<SceneObject>> footers;
    int curPageNumb = -1;
    bool pageTurning = false;  // one page per drag
};

}  // namespace Hotfix
