#pragma once

#include "Engine/Ui/Canvas.h"
#include "Hotfix/Core/Callback.h"
#include "Hotfix/UI/UI.h"

namespace Hotfix {

// Moves a value of the interface evenly from a start to a target, on the logic's time. Starting it again
// begins anew; afterwards it stands still. The action runs at the end, whoever brings that about.
class UISimpleAnimation : public Component {
public:
    void Update(int frameTime);
    // Stops where it is.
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

// The opacity of an object with all that is below it.
class UIAlphaSimpleAnim : public UISimpleAnimation {
public:
    void Start(Engine::SceneObject& node, float start, float target, int duration,
               Callback<void()> action = nullptr);

private:
    void Apply(float progress) override;
    Engine::Handle<Engine::OpacityGroup> canvasGroup;
    float start = 0, target = 0;
};

// Local angles. A loop runs the action at the end of each turn, until it is ended.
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

// To where another object stands now.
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
