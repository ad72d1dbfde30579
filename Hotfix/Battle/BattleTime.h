#pragma once

namespace Hotfix {

// How long the frames of a battle are. At the speed that the player has chosen there are more or fewer of
// them; a boss break and slow motion make them shorter.
class BattleTime {
public:
    static constexpr int FrameMs = 33;

    void Next();                                   // begins a frame
    int FrameTime() const { return frameTime; }    // of walks and features
    int LogicTime() const { return logicTime; }    // of skills and projectiles: slow motion slows only them
    float TimeScale() const { return timeScale; }  // besides the slow motion

    // For so many milliseconds of full frames. A second one continues the first one's count.
    void SlowDown(float scale, int duration);
    void FullSpeed() { timeScale = 1.0f; }
    float LogicTimeScale = 1.0f;

private:
    float timeScale = 1.0f;
    int duration = 0, proTime = 0;
    int frameTime = FrameMs, logicTime = FrameMs;
};

}  // namespace Hotfix
