#pragma once

#include "Engine/Ui/Slider.h"
#include "Hotfix/Core/LogicStatic.h"
#include "Hotfix/UI/AUIBaseComponent.h"

namespace Hotfix {

// Loading progress of a battle's units, set by the code that loads them.
struct UILoadingHelper {
    inline static LogicStatic<int> LoadedUnitCount{0};
    inline static LogicStatic<int> TotalUnitCount{0};

    static float UnitsPro();
};

// The loading window for a change of scene, with a progress bar and a tip. Use UIHelper::ShowLoadingUI to
// open it. The bar never moves back. After Finish it runs to its end, and the window closes.
class UILoadingComponent : public AUIBaseComponent {
public:
    void Awake();
    void OnShow(const WindowData&) override { Begin(nullptr); }
    void Update(int frameTime);

    // Restarts the bar, even if an earlier load is still finishing. Calls `callback` when the bar is full.
    void Begin(std::function<void()> callback);
    void Finish() { isFinishing = true; }

private:
    static constexpr float proDuration = 500;  // ms that the bar needs to catch up

    float Process();
    void RandomTips();

    Part<Engine::Slider> slider = Require("slider");
    Part<Text> tipsText = Require("tipsText");
    float value = 0;    // of the bar
    float process = 0;  // the maximum so far
    float proRate = 0;  // ms since it opened
    bool isFinishing = false;
    bool isLoading = false;
    std::function<void()> Callback;
};

}  // namespace Hotfix
