#pragma once

#include "Hotfix/Core/GameDefine.h"
#include "Hotfix/Core/TimeHelper.h"
#include "Model/Core/TimerComponent.h"

namespace Hotfix {

// A second request of one kind is refused while the first is on its way. Where several windows may want the
// same data at once, each waits for his turn, and finds there what the one before him has fetched:
//
//     co_await Turn::Comes(turn);
//     const Turn::Taken taken(turn);  // until the routine ends or is freed
class Turn {
public:
    static Engine::Task<> Comes(const Turn& turn) {
        while (turn.isTaken) co_await TimeHelper::Timer().WaitAsync(GameDefine::FRAME_TIME_MS);
    }
    class Taken {
    public:
        explicit Taken(Turn& turn) : turn(turn) { turn.isTaken = true; }
        ~Taken() { turn.isTaken = false; }
        Taken(const Taken&) = delete;

    private:
        Turn& turn;
    };

private:
    bool isTaken = false;
};

}  // namespace Hotfix
