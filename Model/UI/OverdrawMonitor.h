#pragma once

#include "Engine/Core/Listeners.h"
#include "Engine/Render/Camera.h"
#include "Model/Core/HostLayer.h"

namespace Model {

// Counts in development builds how many pixels a frame draws, of windows and of the scene behind them: what
// lies behind other pictures is drawn, too, and costs a phone its speed. The developers' overlay shows what
// it found.
class OverdrawMonitor : public Component, public Singleton<OverdrawMonitor> {
public:
    void Update();
    void Dispose() override;

    float SampleTime = 1;  // seconds
    // Of the last frame: pixels, and how often each one of the screen was drawn.
    std::int64_t TotalShadedFragments = 0;
    float OverdrawRatio = 0;
    // The average of the last interval, and the most since the start.
    float IntervalAverageOverdraw = 0, MaxOverdraw = 0;

private:
    void Watch(Engine::Camera* camera);

    Engine::Handle<Engine::Camera> watched;  // the one that films the scene
    Engine::Listeners<>::Id listening = 0;
    float windowsArea = 0, sceneArea = 0;  // as shares of the screen
    std::uint32_t countedPicture = 0;
    float accumulatedIntervalOverdraw = 0, intervalTime = 0;
    int intervalFrames = 0;
};

}  // namespace Model
