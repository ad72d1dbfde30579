#pragma once

#include "Engine/Async/Task.h"
#include "Hotfix/Config/Rows/Shops.h"

namespace Hotfix {

// The pools from which heroes are drawn: their prices and free draws.
class PrizeDrawHelper {
public:
    static constexpr int One = 1, Ten = 10;  // heroes per draw

    static const drawcard* GetPrizeDrawInfo(int id);
    static std::vector<const drawcard*> GetAllPrizeDrawInfo();
    static const draw_score_reawrd* GetScoreReward(int id);
    // Returns the first price that the player can pay, else the last one: [item, count]. Null if the pool
    // doesn't have this draw.
    static const std::vector<int>* GetPaymentInformation(int id, int times);

    // These ask the server. HasFree also schedules the red dot for the next free draw.
    static Engine::Task<bool> HasFree();
    static Engine::Task<bool> HasFreeById(int id);
};

}  // namespace Hotfix
