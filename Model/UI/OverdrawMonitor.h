#pragma once

#include "Engine/Core/Listeners.h"
#include "Engine/Render/Camera.h"
#include "Model/Core/HostLayer.h"

namespace Model {

// Measures overdraw: how many pixels a frame draws, in windows and in the scene behind them. Covered pixels
// are drawn, too, and slow phones down. Exists in development builds only. CheatMenu shows the results.
class OverdrawMonitor : public Component, public Singleton<OverdrawMonitor> {
public:
    void Update();
    void Dispose() override;

    // Measures from the start, except between these calls.
    void Stop();
    void StartMeasurement();
    void ResetSampling();  // starts a new interval
    void ResetExtreemes() { MaxOverdraw = 0; }

    float SampleTime = 1;  // the length of an interval in seconds
    // Of the last frame: drawn pixels, and how often each pixel of the screen was drawn on average.
    std::int64_t TotalShadedFragments = 0;
    float OverdrawRatio = 0;
    // The same per frame of the last interval, and the maximum since the start or the last reset.
    std::int64_t IntervalShadedFragments = 0;
    float IntervalAverageOverdraw = 0, MaxOverdraw = 0;

private:
    void Watch(Engine::Camera* camera);

    bool isMeasuring = true;
    Engine::Handle<Engine::Camera> watched;  // the scene's camera
    Engine::Listeners<>::Id listening = 0;
    float windowsArea = 0, sceneArea = 0;  // as fractions of the screen's area
    std::uint32_t countedPicture = 0;
    std::int64_t accumulatedIntervalFragments = 0;
    float accumulatedIntervalOverdraw = 0, intervalTime = 0;
    int intervalFrames = 0;
};

}  // namespace Model
