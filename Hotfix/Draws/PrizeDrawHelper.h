#pragma once

#include "Engine/Async/Task.h"
#include "Hotfix/Config/Rows/Shops.h"

namespace Hotfix {

// Pools of heroes: what a draw costs, and when it is free.
class PrizeDrawHelper {
public:
    static constexpr int One = 1, Ten = 10;  // heroes at a time

    static const drawcard* GetPrizeDrawInfo(int id);
    static std::vector<const drawcard*> GetAllPrizeDrawInfo();
    static const draw_score_reawrd* GetScoreReward(int id);
    // The first way to pay that the player can afford, else the last one: [item, count]. None for a pool that
    // has no such draw.
    static const std::vector<int>* GetPaymentInformation(int id, int times);

    // Ask the server. The first one is for the red dot, which comes by itself when the next free draw does.
    static Engine::Task<bool> HasFree();
    static Engine::Task<bool> HasFreeById(int id);
};

}  // namespace Hotfix
