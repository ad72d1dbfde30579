#pragma once

#include "Engine/Figures/SkeletonGraphic.h"
#include "Hotfix/Config/Rows/Heroes.h"
#include "Hotfix/UI/AUIBaseComponent.h"
#include "Model/UI/UiTweenMovePosition.h"

namespace Hotfix {

// A hero who walks through the lobby, stands, and turns to somebody. Who leads the parade tells him where to.
class UILobbyParadeRoleModelComponent : public AUIBaseComponent {
public:
    void Awake();

    // A row of squadrole. He is seen once his skeleton has come.
    void SetUpParadeRole(int id);
    // His way, from the left end to the right one. He begins where he comes from.
    void SetUpMovePos(Engine::Vector3 left, Engine::Vector3 right, bool bForward);
    void PlayParadeMove(float progress);
    void PlayParadeIdle();
    bool IsWalking() const { return isWalking; }
    void TurnBack(bool value);

    // Turns on his heel and waves. Returns when he stands again.
    Engine::Task<> Greet();
    bool IsGreeting() const { return isGreeting; }
    // Stays where he is until he has been told as often to go on.
    void Pause(bool value);

    std::string GetDanceTips() const;  // one of his lines; empty when he has none
    int IdleTime() const { return aSquadRoleData ? aSquadRoleData->time : 0; }
    Engine::Vector3 OverHead() const;  // in the world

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
