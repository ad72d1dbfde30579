/*
 * Scales the length of a frame and derives the logic time from that integer, while a slow-down
 * with a duration counts unscaled frame time until it ends.
 */
#include "Hotfix/Battle/BattleTime.h"

#include "Hotfix/Core/Arithmetic.h"

namespace Hotfix {

void BattleTime::SlowDown(float scale, int forMs) {
    timeScale = scale;
    duration = forMs;
}

void BattleTime::Next() {
    frameTime = Arithmetic::ToInt(timeScale * static_cast<float>(FrameMs));
    logicTime = Arithmetic::ToInt(static_cast<float>(frameTime) * LogicTimeScale);
    if (duration == 0) return;
    if (proTime >= duration) {
        FullSpeed();
        duration = proTime = 0;
    }
    proTime += FrameMs;
}

}  // namespace Hotfix
