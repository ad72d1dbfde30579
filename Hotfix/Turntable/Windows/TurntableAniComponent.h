#pragma once

#include "Engine/Animation/Tween.h"
#include "Hotfix/UI/AUIBaseComponent.h"

namespace Hotfix {

// Rotates its object until a sector is at the top. Blocks touches until the animation ends or the component
// is disposed.
class TurntableAniComponent : public AUIBaseComponent {
public:
    enum class Spin { One, Ten, Refresh };
    void Play(int sector, Spin spin, std::function<void()> onMiddle, std::function<void()> onEnd);
    void Dispose() override;

private:
    void End();

    Engine::Sequence sequence;
    bool isSpinning = false;
};

}  // namespace Hotfix
