#pragma once

#include "Engine/Animation/Animator.h"
#include "Engine/Animation/Tween.h"
#include "Engine/Render/RenderTexture.h"
#include "Hotfix/UI/UIComponent.h"

namespace Hotfix {

// The transition screen, which the window manager drives. Its styles are the objects below "Node":
//
//     Common          a plain cover, until it is hidden
//     Loading_Block   invisible, takes all touches until it is hidden
//     any other       tears the present screen apart, as its animator's state of that name says
class UILoadingTransferComponent : public AUIBaseComponent {
public:
    void Awake();
    void Update(int frameTime);
    void Dispose() override;

    // `finCall` runs when the cover is there, or the tear has ended; also when another style replaces it, but
    // not when it is hidden before. Throws where the template has no such style.
    void Show(const std::string& type, std::function<void()> finCall);
    void Hide(Vanish how);
    // Takes all touches besides, whatever is shown.
    void Block(bool value);

private:
    bool IsTearing() const { return static_cast<bool>(tearRt); }
    static Engine::Animator& AnimatorOf(const SceneObject& object);
    std::function<void()> StopTear();       // who waits for its end
    void ShowStyle(std::string_view name);  // or none

    Part<Image> tearTex = Require("tearImage");
    Part<Image> commonTex = Require("Common");
    Part<SceneObject> blockPanel = Require("block");
    Part<SceneObject> node = Require("Node");

    std::string style;  // that is shown
    bool blocked = false;
    Engine::Tween fade;

    Engine::Handle<Engine::RenderTexture> tearRt;  // the screen that is torn
    Engine::Handle<Engine::Animator> animator;
    float m_goingtime = 0;  // in seconds
    std::function<void()> finCall;
};

// Blocks touches while locked requests wait for their replies.
class ConnectEvent_LockScreen : public AEvent<bool> {
public:
    void Run(bool isLock) override;

private:
    int connectingCount = 0;
};

}  // namespace Hotfix
