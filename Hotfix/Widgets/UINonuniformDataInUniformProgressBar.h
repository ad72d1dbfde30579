#pragma once

#include "Hotfix/UI/AUIBaseComponent.h"

namespace Hotfix {

// A slider with evenly spaced marks for uneven values: 10, 30, 60 and 100 at a quarter each. Not used yet:
// all current bars have even values.
class UINonuniformDataInUniformProgressBar : public AUIBaseComponent {
public:
    // The values of the marks, ascending.
    void Init(std::vector<int> newTargetValue, int curValue);
    void SetValue(int curValue);

private:
    std::vector<int> targetValue;
};

}  // namespace Hotfix
