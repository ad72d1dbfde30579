#pragma once

#include <array>

#include "Engine/Async/Completion.h"
#include "Hotfix/Lobby/ParadeRules.h"
#include "Hotfix/Lobby/UILobbyParadeRoleModelComponent.h"
#include "Hotfix/Lobby/UiLobbyParadeTipsComponent.h"

namespace Hotfix {

template <class T>
class UIObjectPoolComponent;

// Leads heroes through the lobby, one group after the other, for as long as it is open. They stop, turn to
// each other and say something, and greet whoever touches them.
class UILobbyParadeComponent : public AUIBaseComponent {
public:
    void Awake();
    // Closed, they end the step that they are in and wait.
    void ParadeSwitch(bool open) { isOpen = open; }

private:
    using Figure = UILobbyParadeRoleModelComponent;
    using Line = std::vector<Figure*>;  // a group, in its order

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
