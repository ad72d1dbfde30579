#pragma once

#include "Engine/Ui/Canvas.h"
#include "Hotfix/Core/Callback.h"
#include "Hotfix/UI/UI.h"

namespace Hotfix {

// Animates a UI value linearly, in the game logic's time. Calling Start again restarts it. The action is
// called at the end, also if End() brings that about.
class UISimpleAnimation : public Component {
public:
    void Update(int frameTime);
    // Stops at the current value and calls the action.
    void End();

protected:
    void Begin(int newDuration, Callback<void()> newAction);  // in ms
    virtual void Apply(float progress) = 0;
    bool isLoop = false;

private:
    int procTime = 0, duration = 0;
    bool isPlaying = false;
    Callback<void()> action;
};

// Animates the opacity of an object and all its children.
class UIAlphaSimpleAnim : public UISimpleAnimation {
public:
    void Start(Engine::SceneObject& node, float start, float target, int duration,
               Callback<void()> action = nullptr);

private:
    void Apply(float progress) override;
    Engine::Handle<Engine::OpacityGroup> canvasGroup;
    float start = 0, target = 0;
};

// Animates local Euler angles. With Turns::ForEver, the action is called after each round, until End().
class UIRotateSimpleAnim : public UISimpleAnimation {
public:
    enum class Turns { Once, ForEver };
    void Start(Engine::SceneObject& self, Engine::Vector3 start, Engine::Vector3 target, int duration,
               Turns turns, Callback<void()> action = nullptr);

private:
    void Apply(float progress) override;
    Engine::Handle<Engine::SceneObject> self;
    Engine::Vector3 start, target;
};

// Moves an object to the current position of another one.
class UIMoveToTransfromSimpleAnim : public UISimpleAnimation {
public:
    void Start(Engine::SceneObject& self, const Engine::SceneObject& target, int duration,
               Callback<void()> action = nullptr);

private:
    void Apply(float progress) override;
    Engine::Handle<Engine::SceneObject> self;
    Engine::Vector3 start, target;
};

}  // namespace Hotfix
