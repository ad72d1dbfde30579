/*
 * Turns a wheel with a tween and blocks the screen meanwhile. Play starts the block, the sound and
 * the tween, which calls back once on the way and once when it is over. End takes back block and
 * sound, whether the tween completes or Dispose cuts it short; isSpinning makes a second call
 * harmless.
 */
#include "Hotfix/Turntable/Windows/TurntableAniComponent.h"

#include "Hotfix/UI/UIComponent.h"

namespace Hotfix {
namespace {

struct Animation {
    float extraAngle;  // in degrees, in addition to the rotation to the sector
    float seconds, middle;
    Engine::Ease ease;
};
// In the order of Spin, whose value is the index: a new kind of spin needs its row at the same
// position.
constexpr Animation animations[] = {
    {1440, 4, 2, Engine::Ease::InOutCubic},
    {1440, 3, 2, Engine::Ease::InOutQuint},
    {360, 1, 0.5f, Engine::Ease::InOutCubic},
};
constexpr float sectorAngle = 45;

}  // namespace

void TurntableAniComponent::Play(int sector, Spin spin, std::function<void()> onMiddle,
                                 std::function<void()> onEnd) {
    const Animation& animation = animations[static_cast<int>(spin)];
    SceneObject& wheel = *mUI().RootObject;
    // Sector 3 with Spin::One gives 3 * 45 - 1440 = -1305 degrees, the same position as 135.
    const Engine::Vector3 target{0, 0, static_cast<float>(sector) * sectorAngle - animation.extraAngle};
    isSpinning = true;
    UIComponent::Instance().ShowLoadingTransfer("Loading_Block", [] {});
    AudioComponent::Instance().Play(SoundDefine::UI_TURNTABLE_DRAW);
    sequence = Engine::Sequence(wheel);
    sequence.Insert(0, Engine::TweenTurns(wheel, target, animation.seconds).SetEase(animation.ease));
    sequence.Insert(animation.middle, std::move(onMiddle));
    sequence.OnComplete([self = Ref(this), target, onEnd = std::move(onEnd)] {
        if (!self) return;
        self->mUI().RootObject->transform.SetLocalEulerAngles(target);
        // Lifts the block before onEnd, which may open a window.
        self->End();
        onEnd();
    });
}

void TurntableAniComponent::End() {
    if (!std::exchange(isSpinning, false)) return;
    if (auto* audio = AudioComponent::InstanceOrNone()) audio->Stop(SoundDefine::UI_TURNTABLE_DRAW, false);
    if (auto* windows = UIComponent::InstanceOrNone()) windows->HideLoadingTransfer();
}

void TurntableAniComponent::Dispose() {
    if (IsDisposed()) return;
    sequence.Kill();
    End();
    AUIBaseComponent::Dispose();
}

}  // namespace Hotfix
