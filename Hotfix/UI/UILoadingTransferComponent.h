#pragma once

#include "Engine/Animation/Animator.h"
#include "Engine/Animation/Tween.h"
#include "Engine/Render/RenderTexture.h"
#include "Hotfix/UI/UIComponent.h"

namespace Hotfix {

// The transition screen, which is controlled by the window manager. Its styles are the objects below "Node":
//
//     Common          a plain cover, until it is hidden
//     Loading_Block   invisible, blocks all touches until it is hidden
//     any other       tears a screenshot apart, with the animator's state of the same name
class UILoadingTransferComponent : public AUIBaseComponent {
public:
    void Awake();
    void Update(int frameTime);
    void Dispose() override;

    // Calls `finCall` when the screen is covered or the tear has ended; also if another style replaces it,
    // but not if it is hidden before. Throws std::invalid_argument if there is no such style.
    void Show(const std::string& type, std::function<void()> finCall);
    void Hide(Vanish how);
    // Blocks all touches, whatever is shown.
    void Block(bool value);

private:
    bool IsTearing() const { return static_cast<bool>(tearRt); }
    static Engine::Animator& AnimatorOf(const SceneObject& object);
    std::function<void()> StopTear();       // returns its callback
    void ShowStyle(std::string_view name);  // "": none

    Part<Image> tearTex = Require("tearImage");
    Part<Image> commonTex = Require("Common");
    Part<SceneObject> blockPanel = Require("block");
    Part<SceneObject> node = Require("Node");

    std::string style;  // the current one, or ""
    bool blocked = false;
    Engine::Tween fade;

    Engine::Handle<Engine::RenderTexture> tearRt;  // the screenshot that is torn apart
    Engine::Handle<Engine::Animator> animator;
    float m_goingtime = 0;  // in seconds
    std::function<void()> finCall;
};

// Blocks touches while blocking requests are pending.
class ConnectEvent_LockScreen : public AEvent<bool> {
public:
    void Run(bool isLock) override;

private:
    int connectingCount = 0;
};

}  // namespace Hotfix
