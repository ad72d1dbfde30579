/*
 * Switches between the styles of the transition screen and plays tears of a screenshot. Show
 * starts a style, Update moves a tear on and ends it, and Hide gives it up. The screenshot's
 * handle also tells whether a tear is running, so it must be set or cleared before ShowStyle,
 * which reads it. ConnectEvent_LockScreen counts pending requests and blocks touches through the
 * window manager.
 */
#include "Hotfix/UI/UILoadingTransferComponent.h"

#include "Engine/Render/Material.h"
#include "Engine/Ui/Input.h"
#include "Hotfix/UI/CaptureComponent.h"
#include "Hotfix/UI/UIDefine.h"

namespace Hotfix {
namespace {

constexpr std::string_view COMMON = "Common";
constexpr std::string_view LOADING_BLOCK = "Loading_Block";

}  // namespace

void UILoadingTransferComponent::Awake() { ShowStyle({}); }

void UILoadingTransferComponent::Dispose() {
    if (IsDisposed()) return;
    // Releases the screenshot and drops the callback of a tear that is still running.
    StopTear();
    AUIBaseComponent::Dispose();
}

void UILoadingTransferComponent::Show(const std::string& type, std::function<void()> newFinCall) {
    const SceneObject* const object = node->Find(type);
    if (!object) throw std::invalid_argument("UILoadingTransfer has no style '" + type + "'");
    const bool tears = type != COMMON && type != LOADING_BLOCK;
    // Missing styles and animations throw before anything is changed, so the current style goes on
    // undisturbed. The screenshot is also taken before the old style goes, to show what the player
    // sees now.
    Engine::Animator* const tearing = tears ? &AnimatorOf(*object) : nullptr;
    const auto screen = tears ? CaptureComponent::CaptureAllTexture() : nullptr;
    // If a tear is still running, its callback is called, too.
    const auto replaced = StopTear();
    // A fade-out left over from Hide would end by clearing the new style.
    fade.Kill();
    if (tears) {
        tearRt = screen;
        tearTex->GetMaterial()->SetMainTexture(screen.Get());
        animator = tearing;
        m_goingtime = 0;
        finCall = std::move(newFinCall);
    }
    ShowStyle(type);
    if (tears) {
        tearing->SetEnabled(false);  // Update moves it, with the logic's time instead of the engine's
        tearing->Play(type);
        // Applies the first frame at once instead of waiting for Update.
        tearing->Evaluate(0);
    } else if (type == COMMON) {
        fade = Engine::TweenAlpha(*commonTex, 1, TweenDefine::UILOADING_TRANSFER_IN_TIME)
                   .OnComplete(std::move(newFinCall));
    }
    // Called last, because it may call Show itself and must find the new style complete.
    if (replaced) replaced();
}

void UILoadingTransferComponent::Hide(Vanish how) {
    StopTear();
    fade.Kill();
    if (how == Vanish::Immediately) return ShowStyle({});
    // The current style stays active until the fade ends after 0.25 s.
    fade = Engine::TweenAlpha(*commonTex, 0, TweenDefine::UILOADING_TRANSFER_OUT_TIME).OnComplete([this] {
        ShowStyle({});
    });
}

void UILoadingTransferComponent::Block(bool value) {
    blocked = value;
    // Passes a copy, since ShowStyle assigns to the string that it would otherwise be reading
    // from.
    ShowStyle(std::string(style));
}

void UILoadingTransferComponent::ShowStyle(std::string_view name) {
    style = name;
    node->EachChild([&](SceneObject& child) { child.SetActive(child.Name() == name); });
    tearTex->Owner().SetActive(IsTearing());
    blockPanel->SetActive(blocked || name == LOADING_BLOCK);
    // Blocking keeps the whole window active even without a style, or the block panel couldn't
    // catch touches.
    mUI().SetActive(blocked || !name.empty());
}

// The tear animation

Engine::Animator& UILoadingTransferComponent::AnimatorOf(const SceneObject& object) {
    auto* const found = object.Get<Engine::Animator>();
    // The state must have the object's name, because Update plays it by the name of the style.
    if (found && found->Controller() && found->Controller()->Find(object.Name())) return *found;
    throw std::runtime_error("UILoadingTransfer has no animation for '" + object.Name() + "'");
}

std::function<void()> UILoadingTransferComponent::StopTear() {
    if (!IsTearing()) return nullptr;
    if (tearTex) tearTex->GetMaterial()->SetMainTexture(nullptr);
    Engine::RenderTexture::Destroy(std::exchange(tearRt, nullptr));
    // Empties the member as it hands the callback over, so that it can't be called twice.
    return std::exchange(finCall, nullptr);
}

void UILoadingTransferComponent::Update(int frameTime) {
    if (!IsTearing()) return;
    m_goingtime += static_cast<float>(frameTime) / 1000;
    const Engine::AnimatorState state = animator->State();
    if (state.normalizedTime < 1) {
        // Play takes a fraction of the state's length: 0.5 s into a state of 2 s is 0.25.
        animator->Play(style, 0, m_goingtime / state.length);
        animator->Evaluate(0);
        return;
    }
    const auto finished = StopTear();
    ShowStyle({});
    // Runs after the screen is cleared, so that a style started by the callback isn't removed
    // again.
    if (finished) finished();
}

void ConnectEvent_LockScreen::Run(bool isLock) {
    // Requests can overlap: after two locks and one unlock, touches stay blocked. A surplus unlock
    // leaves the count at 0, so the next lock still works.
    connectingCount = std::max(0, connectingCount + (isLock ? 1 : -1));
    if (auto* manager = UIComponent::InstanceOrNone()) manager->BlockTouches(connectingCount > 0);
    if (connectingCount == 0) Engine::Input::TapTakesEffect();
}

}  // namespace Hotfix
