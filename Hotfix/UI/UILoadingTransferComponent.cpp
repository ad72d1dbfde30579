#include "Hotfix/UI/UILoadingTransferComponent.h"

#include "Engine/Render/Material.h"
#include "Hotfix/UI/CaptureComponent.h"
#include "Hotfix/UI/UIDefine.h"

namespace Hotfix {
namespace {

constexpr std::string_view COMMON = "Common";
constexpr std::string_view LOADING_BLOCK = "Loading_Block";

}  // namespace

void UILoadingTransferComponent::Awake() {
    blocked = false;
    tearRt = nullptr;
    finCall = nullptr;
    ShowStyle({});
}

void UILoadingTransferComponent::Dispose() {
    if (IsDisposed()) return;
    StopTear();
    finCall = nullptr;
    AUIBaseComponent::Dispose();
}

void UILoadingTransferComponent::Show(const std::string& type, std::function<void()> newFinCall) {
    const SceneObject* const object = node->Find(type);
    if (!object) throw std::invalid_argument("UILoadingTransfer has no style '" + type + "'");
    const bool tears = type != COMMON && type != LOADING_BLOCK;
    if (tears) StartTear(*object);
    fade.Kill();
    ShowStyle(type);
    if (tears) {
        animator->Play(type);
        animator->Evaluate(0);
        finCall = std::move(newFinCall);
    } else if (type == COMMON) {
        fade = Engine::TweenAlpha(*commonTex, 1, TweenDefine::UILOADING_TRANSFER_IN_TIME)
                   .OnComplete(std::move(newFinCall));
    }
}

void UILoadingTransferComponent::Hide(Vanish how) {
    StopTear();
    fade.Kill();
    if (how == Vanish::AtOnce) return ShowStyle({});
    fade = Engine::TweenAlpha(*commonTex, 0, TweenDefine::UILOADING_TRANSFER_OUT_TIME).OnComplete([this] {
        ShowStyle({});
    });
}

void UILoadingTransferComponent::Block(bool value) {
    blocked = value;
    ShowStyle(std::string(style));
}

void UILoadingTransferComponent::ShowStyle(std::string_view name) {
    style = name;
    node->EachChild([&](SceneObject& child) { child.SetActive(child.Name() == name); });
    tearTex->Owner().SetActive(IsTearing());
    blockPanel->SetActive(blocked || name == LOADING_BLOCK);
    mUI().SetActive(blocked || !name.empty());
}

// The tear

void UILoadingTransferComponent::StartTear(const SceneObject& object) {
    auto* const tearing = object.Get<Engine::Animator>();
    if (!tearing || !tearing->Controller() || !tearing->Controller()->Find(object.Name())) {
        throw std::runtime_error("UILoadingTransfer has no animation for '" + object.Name() + "'");
    }
    StopTear();
    tearRt = CaptureComponent::CaptureAllTexture();
    tearTex->GetMaterial()->SetMainTexture(tearRt.Get());
    animator = tearing;
    animator->SetEnabled(false);  // the logic's time moves it, not the engine's
    m_goingtime = 0;
}

void UILoadingTransferComponent::StopTear() {
    if (!IsTearing()) return;
    if (tearTex) tearTex->GetMaterial()->SetMainTexture(nullptr);
    Engine::RenderTexture::Destroy(std::exchange(tearRt, nullptr));
}

void UILoadingTransferComponent::Update(int frameTime) {
    if (!IsTearing()) return;
    m_goingtime += static_cast<float>(frameTime) / 1000;
    const Engine::AnimatorState state = animator->State();
    if (state.normalizedTime < 1) {
        animator->Play(style, 0, m_goingtime / state.length);
        animator->Evaluate(0);
        return;
    }
    StopTear();
    ShowStyle({});
    if (const auto finished = std::exchange(finCall, nullptr)) finished();
}

void ConnectEvent_LockScreen::Run(bool isLock) {
    connectingCount += isLock ? 1 : -1;
    UIComponent::Instance().BlockTouches(connectingCount > 0);
}

}  // namespace Hotfix
