#pragma once

#include "Hotfix/Lobby/SlidingBars.h"
#include "Hotfix/UI/AUIBaseComponent.h"

namespace Hotfix {

class UiLobbyMoveAnimComponent;

// The home screen.
class UILobbyComponent : public AUIBaseComponent {
public:
    void Awake();
    void OnShow(const WindowData& data) override;
    void OnHide() override { bars.Slide(false); }
    void OnHide2Show() override;
    void AddListener() override;
    void OnAsyncLoad(int step) override;
    // Returns null until the pages have been loaded.
    UiLobbyMoveAnimComponent* Pages() const;

private:
    Engine::Task<> LoadPages();

    Part<SceneObject> anchor = Require("middleUnAnim"), chatBtn = Require("chatBtn");
    Part<Engine::RawImage> bgRimg = Find("bgRimg");  // shown until the pages have loaded their own
    Ref<UiLobbyMoveAnimComponent> pages;
    SlidingBars bars;
};

}  // namespace Hotfix
