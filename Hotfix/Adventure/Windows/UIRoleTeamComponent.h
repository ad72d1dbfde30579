#pragma once

#include "Hotfix/Heroes/RoleComponent.h"
#include "Hotfix/Heroes/Windows/UIRaceItemComponent.h"
#include "Hotfix/Heroes/Windows/UIRoleHeadItemComponent.h"
#include "Hotfix/Widgets/UIDragComponent.h"

namespace Hotfix {

class TeamDataCache;
class UIGrayComponent;

// One of the five positions of a formation, with the head of its hero.
class UIRoleTeamMemberComponent : public AUIBaseComponent {
public:
    void Awake();
    void Show(CreatureData* role);
    UIRoleHeadItemComponent& Head() const { return *headCell; }
    // Free positions can't be dragged.
    void RegisterDrag(UIDragComponent::Callback begin, UIDragComponent::Callback drag,
                      UIDragComponent::Callback end);

private:
    Part<SceneObject> itemNode = Require("itemNode"), lockObj = Require("lockObj");
    Part<SceneObject> button = Require("button");
    Ref<UIRoleHeadItemComponent> headCell;
    UIDragComponent::Callback begin, drag, end;
};

// The formation before a battle. The player edits a copy of it: a tap adds or removes a hero, dragging moves
// him to another position. The gold button saves the formation if it has changed, then calls the function.
//
//     Show("UIRoleTeam", int{TeamDefine::TEAM_MAIN}, std::function<void()>(startBattle))
class UIRoleTeamComponent : public AUIBaseComponent {
public:
    void Awake();
    void Dispose() override;
    void OnShow(const WindowData& data) override;
    void OnHide2Show() override;
    void OnAsyncLoad(int step) override;

    // In this step of the guide, the player can only drag a hero from one position to the other.
    void StartGuide(int startPos, int endPos);

private:
    void RefreshTeam();
    void ShowHeroes(int race);
    void Touch(UIRoleHeadItemComponent& head, const std::string& sid);
    void LeaveTeam(int pos);
    void BeginDrag(int pos, const Engine::PointerEvent& event);
    void Drag(const Engine::PointerEvent& event);
    void EndDrag(const Engine::PointerEvent& event);
    Engine::Task<> Save();

    Part<SceneObject> nodes = Require("nodes"), dragNode = Require("dragNode");
    Part<SceneObject> raceGroup = Require("raceGroup"), saveBtn = Require("saveBtn");
    Part<Text> fightText = Require("fightText");
    Part<RoleHeadList> heroes = Require("LoopList");
    Part<UIRaceGroupComponent> races = Require("raceGrid");
    ItemGroup<UIRoleTeamMemberComponent>* members = nullptr;
    UIGrayComponent* gray = nullptr;

    Ref<TeamDataCache> team;
    std::function<void()> followUpAction;
    std::vector<Ref<CreatureData>> roster;  // sorted when the window opened

    int dragPos = 0;  // position of the dragged hero, or 0
    Engine::Handle<SceneObject> dragObj, lastParent;
    bool isInGuide = false;
    int guideStartPos = 0, guideEndPos = 0;
};

}  // namespace Hotfix
