/*
 * Lets the player put together a team by tapping heroes or dragging members between positions, and
 * then saves it. OnShow fetches the team data that all edits go to, so it has to run before
 * anything is drawn; OnAsyncLoad then draws the members first and the heroes second. Changes to
 * the team end in RefreshTeam, which updates power, members and the save button, but not the marks
 * in the hero list. Save sends the team if it differs and runs the follow-up action. Positions
 * count from 1, cell indexes from 0.
 */
#include "Hotfix/Adventure/Windows/UIRoleTeamComponent.h"

#include "Engine/Render/Camera.h"
#include "Hotfix/Adventure/TeamManagerComponent.h"
#include "Hotfix/Heroes/HeroSort.h"
#include "Hotfix/UI/ShowSystemTips.h"
#include "Hotfix/UI/UIComponent.h"
#include "Hotfix/Widgets/UIGrayComponent.h"

namespace Hotfix {

void UIRoleTeamMemberComponent::Awake() {
    lockObj->SetActive(false);
    headCell = &CreateSubUI("UIRoleHeadItem", itemNode.Get()).AddUIComponent<UIRoleHeadItemComponent>();
}

// Just stores the callbacks; Show hands them to the drag component, so they have to be set before
// a cell is first shown with a role.
void UIRoleTeamMemberComponent::RegisterDrag(UIDragComponent::Callback newBegin,
                                             UIDragComponent::Callback newDrag,
                                             UIDragComponent::Callback newEnd) {
    begin = std::move(newBegin);
    drag = std::move(newDrag);
    end = std::move(newEnd);
}

void UIRoleTeamMemberComponent::Show(CreatureData* role) {
    itemNode->SetActive(role != nullptr);
    if (role) headCell->Show(*role);
    auto* touches = mUI().GetComponent<UIDragComponent>();
    if (!touches) touches = &mUI().AddComponent<UIDragComponent>();
    if (role) {
        touches->RegiserEvent(begin, drag, end);
    } else {
        // An empty position has nothing to drag, so a cell whose role has left must stop reacting.
        touches->UnregiserEvent();
    }
}

void UIRoleTeamComponent::Awake() {
    Say({{"frontText", LanguageKey::ARRAY_FRONT_ROW},
         {"backText", LanguageKey::ARRAY_BACK_ROW},
         {"title_text", LanguageKey::TEAM_INFO},
         {"saveText", LanguageKey::FIGHTING_BTN}});
    OnClick("saveBtn", [this] { Save().Forget(); });
    OnClick("closeBtn", [this] { Close(); });
    OnClick("foldBtn", [this] { raceGroup->SetActive(!raceGroup->IsActive()); });
    OnClick(
        "blockBtn", [this] { raceGroup->SetActive(false); }, Press::Plain);
    gray = &mUI().AddComponent<UIGrayComponent>();

    auto roles = RoleComponent::Instance().GetRoleList();
    std::ranges::sort(roles, {},
                      [](const CreatureData* role) { return SortHelper::SortRoleTeamDefault(*role); });
    // The roster keeps this sorted order, and ShowHeroes copies from it in sequence, so a list
    // filtered by race needs no sorting of its own.
    roster = RefsTo(roles);

    members = &CreateGroupList<UIRoleTeamMemberComponent>(mUI(), *nodes, Require<SceneObject>("member"));
    members->SetScale(0.853f, 0.853f);
    members->GetItemParentCallback = [this](int index) { return nodes->Child(index); };
    members->OnCellInit = [this](UIRoleTeamMemberComponent& cell, int index) {
        cell.RegisterDrag([this, index](const auto& event) { BeginDrag(index + 1, event); },
                          [this](const auto& event) { Drag(event); },
                          [this](const auto& event) { EndDrag(event); });
    };
    members->OnCellRender = [this](UIRoleTeamMemberComponent& cell, int index) {
        cell.Show(RoleComponent::Instance().GetCreatureData(team->GetMemberByPos(index + 1)));
    };
    members->OnCellClick = [this](UIRoleTeamMemberComponent&, SceneObject&, int index) {
        // Clicks are ignored during a drag, as removing a member then would redraw the cell whose
        // head is being moved.
        if (isInGuide || dragPos != 0 || !team->IsHasMemberByPos(index + 1)) return;
        LeaveTeam(index + 1);
        // The hero list still marks the removed member, and RefreshTeam doesn't touch that list.
        heroes->RefreshCells();
    };

    heroes->SetScale(0.735f, 0.735f);
    heroes->OnCellRender = [this](UIRoleHeadItemComponent& head, const Ref<CreatureData>& role) {
        if (!role) return;
        head.Show(*role);
        head.SetMarkActive(team->IsRoleInTeam(role->Sid));
    };
    heroes->OnCellClick = [this](UIRoleHeadItemComponent& head, SceneObject&, const Ref<CreatureData>& role) {
        if (!isInGuide && role) Touch(head, role->Sid);
    };
    races->OnSelect = [this](int race) { ShowHeroes(race); };
    raceGroup->SetActive(false);
}

void UIRoleTeamComponent::OnShow(const WindowData& data) {
    followUpAction = data.Get<std::function<void()>>(1);
    team = &TeamManagerComponent::Instance().CopyTeamDataCache(data.Get<int>(0, TeamDefine::TEAM_MAIN));
}

void UIRoleTeamComponent::OnHide2Show() {
    RefreshTeam();
    heroes->RefreshCells();
}

// The window disposes of the team data it got in OnShow. The first check keeps a second call from
// doing so again, and team is null if OnShow never ran.
void UIRoleTeamComponent::Dispose() {
    if (IsDisposed()) return;
    if (team) team->Dispose();
    AUIBaseComponent::Dispose();
}

void UIRoleTeamComponent::OnAsyncLoad(int step) {
    if (step == 1) RefreshTeam();
    if (step == 2) ShowHeroes(RoleDefine::Element_All);
}

void UIRoleTeamComponent::RefreshTeam() {
    fightText->SetText(std::to_string(team->GetTeamFightPower()));
    members->RefreshGroup(TeamDefine::TEAM_MAX_NUM);
    gray->SetAllGray(*saveBtn, team->IsNoMember());
    saveBtn->Get<Button>()->SetInteractable(!team->IsNoMember());
}

void UIRoleTeamComponent::ShowHeroes(int race) {
    std::vector<Ref<CreatureData>> chosen;
    std::ranges::copy_if(roster, std::back_inserter(chosen), [race](const Ref<CreatureData>& role) {
        // A role reference may have become empty since Awake filled the roster, so it is tested
        // before its race is read.
        return role && (race == RoleDefine::Element_All || role->Ele == race);
    });
    heroes->ObjectsToFill(std::move(chosen));
}

void UIRoleTeamComponent::Touch(UIRoleHeadItemComponent& head, const std::string& sid) {
    if (team->IsRoleInTeam(sid)) {
        LeaveTeam(team->GetPosByRoleSid(sid));
    } else if (const int pos = team->GetFirstEmptyPos(); pos == -1) {
        return ShowSystemTips(LanguageKey::TEAM_NUM_MAX);
    } else {
        team->GotoTeam(sid, pos);
        RefreshTeam();
    }
    // One head changed, so its mark is set directly instead of refreshing the whole list.
    head.SetMarkActive(team->IsRoleInTeam(sid));
}

void UIRoleTeamComponent::LeaveTeam(int pos) {
    team->LeaveTeam(pos);
    RefreshTeam();
}

// Dragging

void UIRoleTeamComponent::StartGuide(int startPos, int endPos) {
    isInGuide = true;
    guideStartPos = startPos;
    guideEndPos = endPos;
}

void UIRoleTeamComponent::BeginDrag(int pos, const Engine::PointerEvent& event) {
    // One drag runs at a time, so a second finger can't pick up another member. In the guide, just
    // the member at guideStartPos can be moved.
    if (dragPos != 0 || (isInGuide && pos != guideStartPos)) return;
    dragPos = pos;
    dragObj = members->Get(pos - 1)->Head().mUI().RootObject;
    // The head moves to dragNode while its cell stays in place, so EndDrag can still test the
    // cells' areas. The old parent is kept to hang the head back.
    lastParent = dragObj->Parent();
    dragObj->SetParent(dragNode.Get());
    Drag(event);
}

void UIRoleTeamComponent::Drag(const Engine::PointerEvent& event) {
    if (dragPos == 0 || !dragObj) return;
    const auto point =
        Engine::ScreenToPlane(event.position, mUI().RootObject->transform, event.pressCamera.Get());
    if (point) dragObj->transform.SetPosition(*point);
}

void UIRoleTeamComponent::EndDrag(const Engine::PointerEvent& event) {
    if (dragPos == 0) return;
    // Clearing dragPos first ends the drag on every path below, also when the drop hits nothing.
    const int from = std::exchange(dragPos, 0);
    if (dragObj && lastParent) {
        dragObj->SetParent(lastParent.Get());
        dragObj->transform.SetLocalPosition({});
    }
    int target = 0;
    // The loop runs downwards without stopping, so where cells overlap the lowest position wins: a
    // drop on 2 and 5 gives 2. The starting position doesn't count, and 0 means no hit.
    for (int pos = TeamDefine::TEAM_MAX_NUM; pos >= 1; --pos) {
        const UIRoleTeamMemberComponent* const cell = members->Get(pos - 1);
        if (pos != from && DragHelper::IsInTarRect(event, *cell->mUI().RootObject)) target = pos;
    }
    // A wrong drop in the guide leaves isInGuide set, so the player can try again.
    if (target == 0 || (isInGuide && target != guideEndPos)) return;
    if (std::exchange(isInGuide, false)) {
        const std::vector<std::string> passed{"UIChangeTeamPositionFinsh"};
        Game::EventSystem().Run(EventIdType::GUIDE_PASS, passed);
    }
    team->ChangePosInTeam(from, target);
    RefreshTeam();
}

Engine::Task<> UIRoleTeamComponent::Save() {
    if (team->IsNoMember()) co_return;
    const int id = team->TeamId();
    const TeamMembers all = team->GetAllMembers();
    // Copied because it is called after Close and so needs no member of the window by then.
    const std::function<void()> next = followUpAction;
    // An unchanged team skips the request and goes straight on. If saving fails, the window stays
    // open with the edits and the follow-up action doesn't run.
    if (TeamHelper::IsTeamChange(id, all)) {
        const bool saved = co_await TeamHelper::SendSetTeamRequest(id, all);
        if (!saved) co_return;
    }
    Close();
    if (next) next();
}

}  // namespace Hotfix
