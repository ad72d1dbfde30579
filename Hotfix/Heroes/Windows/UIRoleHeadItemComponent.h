#pragma once

#include "Hotfix/Heroes/CreatureData.h"
#include "Hotfix/Icons/UICommonIconComponent.h"
#include "Hotfix/Widgets/LoopList.h"

namespace Hotfix {

// A hero in a list or in a slot. The template is "UIRoleHeadItem". What is shown begins in its own colours,
// so marks are set after it.
class UIRoleHeadItemComponent : public AUIBaseComponent {
public:
    void Awake();
    // A touch, for heads that stand alone. The cells of a list have that of the list.
    Callback<void(UIRoleHeadItemComponent& head)> OnCellClick;

    void Show(CreatureData& role);
    // A hero as it joins, or at some star.
    void ShowByTid(int tid, int level = 0);
    void ShowByTidAndStar(int tid, int star);
    // Any hero of an element; 0: of all.
    void ShowRaceStarOnly(int race, int star);
    void ShowRaceQualityOnly(int tid, int star, int race, int quality);

    // Chosen: dark behind a check mark.
    void SetMarkActive(bool isActive);
    void SetBlack(bool isBlack) { itemIcon->SetBlack(isBlack); }
    void SetLockActive(bool isActive) { lockObject->SetActive(isActive); }
    void SetSelectActive(bool isActive) { select->SetActive(isActive); }
    void SetScale(float x, float y) { mUI().RootObject->transform.SetLocalScale({x, y, 1}); }
    // It doesn't shrink under the finger.
    void SetBtnWithoutAni();

    UICommonIconComponent& ItemIcon() const { return *itemIcon; }
    // The hero that Show was given, as long as the player has it.
    CreatureData* Data() const { return data.Get(); }

    using Drag = std::function<void(const Engine::PointerEvent&, CreatureData* role)>;
    void AddDragComponent(Drag begin, Drag drag, Drag end);

private:
    Part<SceneObject> button = Require("button"), select = Require("select"), mark = Require("mark"),
                      lockObject = Require("lock");
    UICommonIconComponent* itemIcon = nullptr;
    Ref<CreatureData> data;
};

// A long list of heroes. A push may take any of them away, also while the list is drawn:
//
//     Part<RoleHeadList> heroes = Require("LoopList");
//
//     heroes->OnCellRender = [](UIRoleHeadItemComponent& head, const Ref<CreatureData>& role) {
//         if (role) head.Show(*role);
//     };
//     heroes->ObjectsToFill(RefsTo(RoleComponent::Instance().GetRoleListDefault()));
using RoleHeadList = LoopList<UIRoleHeadItemComponent, Ref<CreatureData>>;
inline std::vector<Ref<CreatureData>> RefsTo(const std::vector<CreatureData*>& roles) {
    return {roles.begin(), roles.end()};
}

}  // namespace Hotfix
