#pragma once

#include "Engine/Figures/SkeletonGraphic.h"
#include "Hotfix/Config/Rows/Heroes.h"
#include "Hotfix/UI/AUIBaseComponent.h"
#include "Model/UI/UiTweenMovePosition.h"

namespace Hotfix {

// A hero that walks through the lobby. Controlled by UILobbyParadeComponent.
class UILobbyParadeRoleModelComponent : public AUIBaseComponent {
public:
    void Awake();

    // Sets the hero by the id of his squadrole row. He appears when his skeleton has been loaded.
    void SetUpParadeRole(int id);
    // Sets his path, from its left end to its right end. He starts at the left if `bForward` is true.
    void SetUpMovePos(Engine::Vector3 left, Engine::Vector3 right, bool bForward);
    void PlayParadeMove(float progress);
    void PlayParadeIdle();
    bool IsWalking() const { return isWalking; }
    void TurnBack(bool value);

    // Turns round and waves. Completes when the animation has ended.
    Engine::Task<> Greet();
    bool IsGreeting() const { return isGreeting; }
    // Calls are counted: he goes on after as many calls with false as with true.
    void Pause(bool value);

    std::string GetDanceTips() const;  // returns a random line of his, or "" if he has none
    int IdleTime() const { return aSquadRoleData ? aSquadRoleData->time : 0; }
    Engine::Vector3 OverHead() const;  // returns a world position

    std::function<void()> onTouched;

private:
    Engine::Task<> LoadSkeleton(std::string name);
    void Refresh();

    Part<Engine::SkeletonGraphic> figure = Require("figure");
    Part<SceneObject> overHead = Require("overHead");
    Engine::Handle<Model::UiTweenMovePosition> way;
    const squadrole* aSquadRoleData = nullptr;
    std::string_view shown;
    bool isForward = true, isWalking = false, isGreeting = false;
    int pauses = 0;
};

}  // namespace Hotfix
