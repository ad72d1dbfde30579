#pragma once

#include "Engine/Animation/Tween.h"
#include "Hotfix/UI/AUIBaseComponent.h"

namespace Hotfix {

// Turns the object that it stands on until a sector is on top. Meanwhile touches do nothing; they do again
// when it is closed in the middle of that.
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
