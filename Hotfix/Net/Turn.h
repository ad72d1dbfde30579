#pragma once

#include <memory>

#include "Hotfix/Core/GameDefine.h"
#include "Hotfix/Net/TimeHelper.h"
#include "Model/Core/TimerComponent.h"

namespace Hotfix {

// A second request of one kind is refused while the first is on its way. Where several windows may want the
// same data at once, each waits for his turn, and finds there what the one before him has fetched:
//
//     co_await Turn::Comes(turn);
//     const Turn::Taken taken(turn);  // until the routine ends, fails or is freed
//
// Who only wants to go on when nobody else does asks `turn.IsTaken()`.
class Turn {
public:
    bool IsTaken() const { return *isTaken; }
    static Engine::Task<> Comes(Turn turn) {
        while (turn.IsTaken()) co_await TimeHelper::Timer().WaitAsync(GameDefine::FRAME_TIME_MS);
    }
    class Taken {
    public:
        explicit Taken(const Turn& turn) : isTaken(turn.isTaken) { *isTaken = true; }
        ~Taken() { *isTaken = false; }
        Taken(const Taken&) = delete;

    private:
        const std::shared_ptr<bool> isTaken;
    };

private:
    // Copies are the same turn: who has taken it may outlive the component that it belongs to.
    std::shared_ptr<bool> isTaken = std::make_shared<bool>(false);
};

}  // namespace Hotfix
