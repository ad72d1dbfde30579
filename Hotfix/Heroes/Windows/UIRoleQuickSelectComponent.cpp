/*
 * Offers heroes for another window, which supplies the drawing and the reaction to a touch. OnShow
 * only stores the arguments; AddListener does the first filling, so it has to run after OnShow.
 * Each filling starts from the stored Refs, drops removed heroes and filters the rest by element.
 */
#include "Hotfix/Heroes/Windows/UIRoleQuickSelectComponent.h"

#include "Hotfix/Heroes/RoleComponent.h"

namespace Hotfix {

void UIRoleQuickSelectComponent::Awake() {
    races->isToggle = true;
    races->OnSelect = [this](int) { list->ObjectsToFill(RefsTo(HeroesOfRace())); };
    list->OnCellRender = [this](UIRoleHeadItemComponent& head, const Ref<CreatureData>& role) {
        if (!role) return;
        if (onHeadIconRender) {
            // The callback replaces the plain drawing entirely, so it has to call Show itself.
            onHeadIconRender(head, *role);
        } else {
            head.Show(*role);
        }
    };
    list->OnCellClick = [this](UIRoleHeadItemComponent& head, SceneObject&, const Ref<CreatureData>& role) {
        // Unlike the drawing callback this one has no default: the opener must pass it.
        if (role) onHeadIconClick(head, *role);
    };
}

void UIRoleQuickSelectComponent::OnShow(const WindowData& data) {
    onHeadIconRender = data.Get<HeadAction>(0);
    onHeadIconClick = data.Get<HeadAction>(1);
    // Fixed at opening: heroes gained later aren't added, while removed ones turn into null Refs.
    roleList = RefsTo(data.Has(2) ? data.Get<Heroes>(2) : RoleComponent::Instance().GetRoleListDefault());
}

void UIRoleQuickSelectComponent::AddListener() {
    // Heroes may also have changed while another window covered this one.
    const auto refresh = [this] { list->RefreshLoopList(RefsTo(HeroesOfRace())); };
    Listen(EventIdType::UPDATE_ROLE, refresh);
    refresh();
}

UIRoleQuickSelectComponent::Heroes UIRoleQuickSelectComponent::HeroesOfRace() const {
    Heroes heroes;
    // The filter takes plain pointers, so null Refs are dropped first.
    for (const auto& role : roleList) {
        if (role) heroes.push_back(role.Get());
    }
    return RoleComponent::FiltRoleListByRace(std::move(heroes), races->Race());
}

}  // namespace Hotfix
