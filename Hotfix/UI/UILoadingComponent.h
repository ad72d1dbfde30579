#pragma once

#include "Engine/Ui/Slider.h"
#include "Hotfix/Core/LogicStatic.h"
#include "Hotfix/UI/AUIBaseComponent.h"

namespace Hotfix {

// How many of a battle's units are there. Who loads them writes it here.
struct UILoadingHelper {
    inline static LogicStatic<int> LoadedUnitCount{0};
    inline static LogicStatic<int> TotalUnitCount{0};

    static float UnitsPro();
};

// Covers a change of scene with a bar and a tip. Opened with UIHelper::ShowLoadingUI. The bar follows what
// has been loaded and never goes back. Once it was told to finish, it runs to its end, and the window closes.
class UILoadingComponent : public AUIBaseComponent {
public:
    void Awake();
    void OnShow(const WindowData&) override { Begin(nullptr); }
    void Update(int frameTime);

    // From nothing, also while an earlier load is still running out. The callback runs once the bar is full.
    void Begin(std::function<void()> callback);
    void Finish() { isFinishing = true; }

private:
    static constexpr float proDuration = 500;  // ms that the bar needs to catch up

    float Process();
    void RandomTips();

    Part<Engine::Slider> slider = Require("slider");
    Part<Text> tipsText = Require("tipsText");
    float value = 0;    // of the bar
    float process = 0;  // the most that has been loaded
    float proRate = 0;  // ms since it opened
    bool isFinishing = false;
    bool isLoading = false;
    std::function<void()> Callback;
};

}  // namespace Hotfix
