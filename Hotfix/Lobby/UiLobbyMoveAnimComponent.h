#pragma once

#include "Engine/Render/Material.h"
#include "Engine/Ui/PointerHandler.h"
#include "Hotfix/UI/AUIBaseComponent.h"
#include "Model/UI/UIButton.h"
#include "Model/UI/UiTweenAlpha.h"
#include "Model/UI/UiTweenMovePosition.h"

namespace Hotfix {

class UILobbyParadeComponent;

// The lobby's two pages, one above the other, with the places that open the game's features. The player drags
// them up and down. The template's objects "TweenMoveAnim0", "TweenMoveAnim1" and so on move between their
// positions on the first and on the second page.
class UiLobbyMoveAnimComponent : public AUIBaseComponent {
public:
    void Awake();
    void Update();
    // Finishes a page change that another window has interrupted.
    void OnHide2Show() override;
    int Page() const { return nTagIndex; }
    // Removes the locks of places that have been unlocked.
    void RefreshLocks();
    // Returns the vertical offset of the background, which is higher on wide screens.
    static float GetBgOffSetPos();

private:
    void BindButtons();
    // Sets the text on a place's sign, which fades out while the page changes. Returns null if it has none.
    SceneObject* SetLabel(const UIButton& place, int label, int page);
    void FindElements();
    // Called again when the size of the screen changes.
    void FitScreen();
    void OnBeginDrag(const Engine::PointerEvent& event);
    void OnDrag(const Engine::PointerEvent& event);
    void EndDrag();
    // Changes the page like a drag, when a page button is clicked.
    void TurnPage();
    void RefreshPageButtons();
    void PlayAnimFinsh();
    void DragRefreshUiShow(bool show);
    // The parade pauses during page changes and on the second page.
    void RefreshParade();
    Engine::Task<> LoadBackground();
    Engine::Task<> AddShortcuts();

    Part<SceneObject> page1 = Require("page1");
    Part<Engine::RawImage> bgRimg = Require("bgRimg");
    Part<SceneObject> objLightEffectPoint = Find("objLightEffectPoint"), RolePoint = Find("RolePoint");
    Part<SceneObject> downBtn = Find("downBtn"), upBtn = Find("upBtn");  // to the other page
    struct Element {
        Engine::Handle<Model::UiTweenMovePosition> way;
        Engine::Vector3 first, second;  // its positions on both pages, as in the template
        float seconds;
    };
    std::vector<Element> ltUiListTweenMoveAnim;
    Engine::Vector2 screen;  // the size that the elements are fitted to
    struct Sign {
        Engine::Handle<Model::UiTweenAlpha> fade;
        int page;
        bool isShown = true;
    };
    std::vector<Sign> ltPlayFadeAnimObj;  // the signs of the places
    std::unique_ptr<Engine::Material> highlight;
    Ref<UILobbyParadeComponent> m_aUILobbyParadeComponent;  // loaded last

    Engine::Vector2 v2BeginPos;
    float moveY = 0;  // length of this drag in pixels
    int nTagIndex = 0;
    bool bPlayDragAnim = false;  // the page is changing: new drags are ignored
    bool isDragged = false;
    bool bMove = false;  // a drag that hasn't moved towards the other page yet
};

}  // namespace Hotfix
