#pragma once

namespace Hotfix {

// The length of the battle's frames. The player's speed changes how many there are per second; boss breaks
// and slow motion make them shorter.
class BattleTime {
public:
    static constexpr int FrameMs = 33;

    void Next();                                   // begins a frame
    int FrameTime() const { return frameTime; }    // for walking and stage features
    int LogicTime() const { return logicTime; }    // for skills and projectiles: includes slow motion
    float TimeScale() const { return timeScale; }  // without slow motion

    // Slows down for a time, counted in full frames. A second call continues the first one's count.
    void SlowDown(float scale, int duration);
    void FullSpeed() { timeScale = 1.0f; }
    float LogicTimeScale = 1.0f;

private:
    float timeScale = 1.0f;
    int duration = 0, proTime = 0;
    int frameTime = FrameMs, logicTime = FrameMs;
};

}  // namespace Hotfix
