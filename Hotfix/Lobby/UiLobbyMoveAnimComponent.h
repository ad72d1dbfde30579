#pragma once

#include "Engine/Render/Material.h"
#include "Engine/Ui/PointerHandler.h"
#include "Hotfix/UI/AUIBaseComponent.h"
#include "Model/UI/UIButton.h"
#include "Model/UI/UiTweenAlpha.h"
#include "Model/UI/UiTweenMovePosition.h"

namespace Hotfix {

class UILobbyParadeComponent;

// The lobby's two pages, one above the other, with the ways into the game's features. The player drags them
// up and down; what moves are the template's objects "TweenMoveAnim0", "TweenMoveAnim1" and so on, each
// between its place on the first page and that on the second.
class UiLobbyMoveAnimComponent : public AUIBaseComponent {
public:
    void Awake();
    void Update();
    // Finishes a move that another window interrupted.
    void OnHide2Show() override;
    int Page() const { return nTagIndex; }
    // Takes the locks from places that have been opened.
    void RefreshLocks();
    // How much higher the background stands on wide screens.
    static float GetBgOffSetPos();

private:
    void BindButtons();
    // Writes on the place's sign, which is seen while its page rests. None when it has no sign.
    SceneObject* Name(const UIButton& place, int label, int page);
    void FindElements();
    // Also one whose shape changes: a window's does.
    void FitScreen();
    void OnBeginDrag(const Engine::PointerEvent& event);
    void OnDrag(const Engine::PointerEvent& event);
    void EndDrag();
    // As a drag does.
    void TurnPage();
    void ShowWay();
    void PlayAnimFinsh();
    void DragRefreshUiShow(bool show);
    // It rests while a page is dragged, and on the second one.
    void RefreshParade();
    Engine::Task<> LoadBackground();
    Engine::Task<> AddShortcuts();

    Part<SceneObject> page1 = Require("page1");
    Part<Engine::RawImage> bgRimg = Require("bgRimg");
    Part<SceneObject> objLightEffectPoint = Find("objLightEffectPoint"), RolePoint = Find("RolePoint");
    Part<SceneObject> downBtn = Find("downBtn"), upBtn = Find("upBtn");  // to the other page
    struct Element {
        Engine::Handle<Model::UiTweenMovePosition> way;
        Engine::Vector3 first, second;  // its places on both pages, as the template has them
        float seconds;
    };
    std::vector<Element> ltUiListTweenMoveAnim;
    Engine::Vector2 screen;  // that they stand on
    struct Sign {
        Engine::Handle<Model::UiTweenAlpha> fade;
        int page;
        bool isShown = true;
    };
    std::vector<Sign> ltPlayFadeAnimObj;  // the names of the places
    std::unique_ptr<Engine::Material> highlight;
    Ref<UILobbyParadeComponent> m_aUILobbyParadeComponent;  // heroes walk here once all else has come

    Engine::Vector2 v2BeginPos;
    float moveY = 0;  // how far this drag has come, in pixels
    int nTagIndex = 0;
    bool bPlayDragAnim = false;  // on the way to a page: drags that begin now are ignored to their end
    bool isDragged = false;
    bool bMove = false;  // a drag that has not yet gone where there is another page
};

}  // namespace Hotfix
