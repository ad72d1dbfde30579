#pragma once

#include <array>

#include "Engine/Async/Completion.h"
#include "Hotfix/Lobby/ParadeRules.h"
#include "Hotfix/Lobby/UILobbyParadeRoleModelComponent.h"
#include "Hotfix/Lobby/UiLobbyParadeTipsComponent.h"

namespace Hotfix {

template <class T>
class UIObjectPoolComponent;

// Lets groups of heroes walk through the lobby, one after the other. They stop to talk to each other, and
// greet the player when he touches them.
class UILobbyParadeComponent : public AUIBaseComponent {
public:
    void Awake();
    // While it is closed, the heroes finish their current step and then wait.
    void ParadeSwitch(bool open) { isOpen = open; }

private:
    using Figure = UILobbyParadeRoleModelComponent;
    using Line = std::vector<Figure*>;  // the heroes of a group, in its order

    Engine::Task<> PlayParade();
    Engine::Task<> Walk(ParadeGroup group, Line* line);
    Engine::Task<> Dance(ParadeGroup group, int role, Line* line);
    Engine::Task<> Greet(Figure* figure, Line* line);
    Engine::Awaitable<> Wait(int milliseconds) const;
    void SetUpFigures(const ParadeGroup& group, Line& line);
    void Say(Figure& figure);
    void EndSpeech(const Figure& figure);

    std::vector<Engine::Handle<SceneObject>> ltParadePoint;
    UIObjectPoolComponent<Figure>* unLoadParadeRolePools = nullptr;
    Part<UiLobbyParadeTipsComponent> uiLobbyParadeTips = Require("tips");
    std::array<Line, 2> lines;
    const Figure* speaker = nullptr;
    bool isOpen = true;
};

}  // namespace Hotfix
