/*
 * Lets the player pick up to a given number of heroes from a list and hands their sids to a
 * callback. OnShow takes the argument and sorts the candidates, and ShowCandidates then draws them
 * and runs again on each hero update. The choice is edited in the window's own copy, so going back
 * leaves the caller's list as it was.
 */
#include "Hotfix/Heroes/Windows/UIRoleCostSelectComponent.h"

#include "Hotfix/Heroes/HeroSort.h"
#include "Hotfix/UI/ShowSystemTips.h"

namespace Hotfix {

void UIRoleCostSelectComponent::Awake() {
    Say({{"popup_title_text", LanguageKey::SELECT_COST_ROLE},
         {"popup_selectbtn_text", LanguageKey::BUTTON_SELECT}});
    emptyTip->SetText(LanguageHelper::Get(LanguageKey::CHOICE_EMPTY));
    OnClick("btn_back", [this] { Close(); });
    OnClick("btn_select", [this] {
        // Both are moved into locals so that the call after Close() doesn't depend on the window's
        // members.
        const auto callback = std::move(data.callback);
        const auto chosen = std::move(data.chosen);
        Close();
        callback(chosen);
    });
    list->cellSound = Silent;
    list->OnCellRender = [this](UIRoleHeadItemComponent& head, const Ref<CreatureData>& role) {
        if (role) Render(head, *role);
    };
    list->OnCellClick = [this](UIRoleHeadItemComponent&, SceneObject&, const Ref<CreatureData>& role) {
        if (role) OnTouch(*role);
    };
}

void UIRoleCostSelectComponent::OnShow(const WindowData& arguments) {
    data = arguments.Get<RoleCostSelectData>(0);
    SortHelper::Sort(data.candidates, SortHelper::SortRoleDefault);
    roles = RefsTo(data.candidates);
}

void UIRoleCostSelectComponent::AddListener() {
    Listen(EventIdType::UPDATE_ROLE, [this] { ShowCandidates(); });
    ShowCandidates();
}

void UIRoleCostSelectComponent::ShowCandidates() {
    // Removed heroes must go first, because the next step reads the Sid of each remaining one and
    // drops chosen sids that match none.
    std::erase_if(roles, [](const Ref<CreatureData>& role) { return !role; });
    std::erase_if(data.chosen, [this](const std::string& sid) {
        return std::ranges::none_of(roles, [&](const auto& role) { return role->Sid == sid; });
    });
    emptyTip->SetActive(roles.empty());
    list->RefreshLoopList(roles);
}

void UIRoleCostSelectComponent::Render(UIRoleHeadItemComponent& head, CreatureData& role) const {
    const bool isChosen = std::ranges::count(data.chosen, role.Sid) > 0;
    const bool isInTeam = RoleHelper::IsRoleInTeam(role);
    head.Show(role);
    head.SetMarkActive(isChosen);
    // A hero in a team is locked, unless he was already chosen when the window opened.
    head.SetLockActive(isInTeam && !isChosen);
    head.SetBlack(isInTeam || isChosen);
}

void UIRoleCostSelectComponent::OnTouch(CreatureData& role) {
    if (RoleHelper::IsRoleInTeam(role)) return ShowSystemTips(LanguageKey::ROLE_USE_TEAM);
    // A touch toggles the hero. With maxCount 2 and A and B chosen, touching C adds nothing.
    // Touching A leaves B, and C can then be added after it.
    if (std::erase(data.chosen, role.Sid) == 0 && std::ssize(data.chosen) < data.maxCount) {
        data.chosen.push_back(role.Sid);
    }
    ClickSound().Play();
    list->RefreshCellByData(&role);
}

}  // namespace Hotfix
