/*
 * Fills the list of heroes for the chosen element and opens the one that is touched. The first
 * filling waits for a loading step; later ones follow a choice of element, a change of heroes or a
 * return to the window. They all go through RefreshHeroes, which reads the element from the race
 * buttons.
 */
#include "Hotfix/Heroes/Windows/UIRoleMainComponent.h"

#include "Hotfix/Config/LanguageHelper.h"
#include "Hotfix/Heroes/RoleComponent.h"
#include "Hotfix/Heroes/RoleDefine.h"
#include "Hotfix/Heroes/Windows/UIRoleViewComponent.h"
#include "Hotfix/UI/UIComponent.h"

namespace Hotfix {
namespace {

constexpr int listStep = 2;  // after the window itself has been drawn

}  // namespace

void UIRoleMainComponent::Awake() {
    Say({{"composeText", LanguageKey::HEROBACKPACK_FUSE_BTN}});
    emptyTip->SetText(LanguageHelper::Get(LanguageKey::ITS_EMPTY));
    emptyTip->SetActive(false);
    OnClick("btnCompose", [] { UIComponent::Instance().Show("UIRoleCompound"); });
    // A new element gives the list other heroes, so this refresh asks for sorting; the others use
    // the default, Kept.
    races->OnSelect = [this](int) { RefreshHeroes(RoleHeadList::Order::Sorted); };
    list->OnCellRender = [](UIRoleHeadItemComponent& head, const Ref<CreatureData>& role) {
        if (role) head.Show(*role);
    };
    list->OnCellClick = [this](UIRoleHeadItemComponent&, SceneObject&, const Ref<CreatureData>& role) {
        if (role) OpenHero(*role);
    };
}

void UIRoleMainComponent::OnAsyncLoad(int step) {
    if (step == listStep) RefreshHeroes();
}

void UIRoleMainComponent::AddListener() {
    Listen(EventIdType::UPDATE_ROLE, [this] {
        // Must precede the refresh, which filters by the element selected at that moment.
        races->Select(RoleDefine::Element_All);
        RefreshHeroes();
    });
}

void UIRoleMainComponent::RefreshHeroes(RoleHeadList::Order order) {
    auto heroes =
        RoleComponent::FiltRoleListByRace(RoleComponent::Instance().GetRoleListDefault(), races->Race());
    // Judged after filtering: the tip also appears when the player has heroes, but none of this
    // element.
    emptyTip->SetActive(heroes.empty());
    list->RefreshLoopList(RefsTo(heroes), order);
}

// Passes ids in the order of the list, so that the arrows of the next window follow what the
// player sees. Entries whose hero was removed are left out: from A, a removed one and C, it gets A
// and C.
void UIRoleMainComponent::OpenHero(const CreatureData& role) const {
    RoleViewData data{.sid = role.Sid};
    for (const auto& each : list->Items()) {
        if (each) data.heroes.push_back(each->Sid);
    }
    UIComponent::Instance().Show("UIRoleView", data);
}

}  // namespace Hotfix
