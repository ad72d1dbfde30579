#pragma once

#include "Hotfix/Net/TimeHelper.h"

namespace Hotfix {

// Ignores the second tap of a double tap on a button that does something else after the first one, such as
// charge for the next refresh. (Engine::Input ignores taps on what the first one has opened.)
//
//     if (!pause.IsOver()) return;    // when the button is clicked
//     pause.Start();                  // when the first tap has taken effect
class TapPause {
public:
    void Start(int milliseconds = 300) { end = TimeHelper::ClientNow() + milliseconds; }
    bool IsOver() const { return TimeHelper::ClientNow() >= end; }

private:
    std::int64_t end = 0;
};

}  // namespace Hotfix
