#pragma once

#include "Hotfix/UI/AUIBaseComponent.h"

namespace Hotfix {

// A slider whose marks stand evenly, though their values don't: 10, 30, 60 and 100 at a quarter each.
// For windows to come: today's bars have even values.
class UINonuniformDataInUniformProgressBar : public AUIBaseComponent {
public:
    // The values of the marks, ascending.
    void Init(std::vector<int> newTargetValue, int curValue);
    void SetValue(int curValue);

private:
    std::vector<int> targetValue;
};

}  // namespace Hotfix
