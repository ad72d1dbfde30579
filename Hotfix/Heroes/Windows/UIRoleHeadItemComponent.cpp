/*
 * Draws a hero's portrait by putting a common icon on the item's own root object and describing
 * the hero to it. Show remembers the hero, while the other Show functions clear it, so Data and
 * the drag callbacks give null for a portrait that stands for no particular hero of the player.
 */
#include "Hotfix/Heroes/Windows/UIRoleHeadItemComponent.h"

#include "Hotfix/Heroes/RoleHelper.h"
#include "Hotfix/Widgets/UIDragComponent.h"
#include "Model/UI/BtnTweenComponent.h"

namespace Hotfix {

void UIRoleHeadItemComponent::Awake() {
    itemIcon = &CreateSubUI(*mUI().RootObject).AddUIComponent<UICommonIconComponent>();
    const auto click = [this] {
        // Tested at the touch, since the owner sets the callback after Awake. A portrait without
        // one makes no sound, which is why the sound is played here and the button is registered
        // as Silent.
        if (!OnCellClick) return;
        ClickSound().Play();
        OnCellClick(*this);
    };
    OnClick(*button, click, Press::Feedback, Silent);
}

void UIRoleHeadItemComponent::Show(CreatureData& role) {
    data = &role;
    itemIcon->ShowRoleData(role.Tid(), static_cast<int>(role.GetByKey(AttrKeyDefine::STAR)),
                           static_cast<int>(role.GetByKey(AttrKeyDefine::LEVEL)));
}

void UIRoleHeadItemComponent::ShowByTid(int tid, int level) {
    data = nullptr;
    itemIcon->ShowRoleByConfig(tid, level);
}

void UIRoleHeadItemComponent::ShowByTidAndStar(int tid, int star) {
    data = nullptr;
    itemIcon->ShowRoleData(tid, star, 0);
}

// Passes the star and leaves the quality at 0; ShowRaceQualityOnly does the reverse.
void UIRoleHeadItemComponent::ShowRaceStarOnly(int race, int star) {
    data = nullptr;
    itemIcon->ShowRoleData(RoleHelper::GetRoleRandomIcon(race), race, star, 0);
}

// The star only helps to find the look; the icon itself gets 0 stars.
void UIRoleHeadItemComponent::ShowRaceQualityOnly(int tid, int star, int race, int quality) {
    data = nullptr;
    const role_model_res* const look = RoleHelper::GetRoleRes(tid, star);
    // Without a look the icon name is empty, but race and quality are still passed.
    itemIcon->ShowRoleData(look ? look->c_role_icon : "", race, 0, quality);
}

// Removing the mark also lifts a darkening that was set through SetBlack.
void UIRoleHeadItemComponent::SetMarkActive(bool isActive) {
    mark->SetActive(isActive);
    SetBlack(isActive);
}

void UIRoleHeadItemComponent::SetBtnWithoutAni() {
    if (auto* feedback = button->Get<Model::BtnTweenComponent>()) feedback->Destroy();
}

void UIRoleHeadItemComponent::AddDragComponent(Drag begin, Drag drag, Drag end) {
    // The hero is looked up at each drag event, not at registration, so a reused portrait reports
    // the one it shows now. Callbacks may be left empty.
    const auto with = [this](Drag callback) -> UIDragComponent::Callback {
        return [this, callback = std::move(callback)](const Engine::PointerEvent& event) {
            if (callback) callback(event, Data());
        };
    };
    CreateSubUI(*mUI().RootObject)
        .AddUIComponent<UIDragComponent>()
        .RegiserEvent(with(std::move(begin)), with(std::move(drag)), with(std::move(end)));
}

}  // namespace Hotfix
