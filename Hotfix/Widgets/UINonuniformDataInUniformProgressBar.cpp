/*
 * Maps a value to a slider position by counting the marks passed and adding the fraction of the
 * next interval.
 */
#include "Hotfix/Widgets/UINonuniformDataInUniformProgressBar.h"

#include "Engine/Ui/Slider.h"

namespace Hotfix {

void UINonuniformDataInUniformProgressBar::Init(std::vector<int> newTargetValue, int curValue) {
    targetValue = std::move(newTargetValue);
    SetValue(curValue);
}

void UINonuniformDataInUniformProgressBar::SetValue(int curValue) {
    auto* const slider = mUI().RootObject->Get<Engine::Slider>();
    if (!slider || targetValue.empty()) return;
    float parts = 0;
    int before = 0;
    for (const int target : targetValue) {
        if (curValue < target) {
            // For marks 10, 30, 60, 100 and the value 45: two marks passed plus 15 / 30 gives 2.5,
            // and 2.5 / 4 sets the slider to 0.625.
            parts += static_cast<float>(curValue - before) / static_cast<float>(target - before);
            break;
        }
        ++parts;
        before = target;
    }
    slider->SetValue(parts / static_cast<float>(targetValue.size()));
}

}  // namespace Hotfix
