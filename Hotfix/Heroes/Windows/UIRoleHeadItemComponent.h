#pragma once

#include "Hotfix/Heroes/CreatureData.h"
#include "Hotfix/Icons/UICommonIconComponent.h"
#include "Hotfix/Widgets/LoopList.h"

namespace Hotfix {

// The portrait of a hero in a list or a slot. The template is "UIRoleHeadItem". The Show functions reset its
// colours, so call them before setting marks.
class UIRoleHeadItemComponent : public AUIBaseComponent {
public:
    void Awake();
    // Called on a touch. Only for single portraits: lists have their own callback.
    Callback<void(UIRoleHeadItemComponent& head)> OnCellClick;

    void Show(CreatureData& role);
    // A hero with the stars of its row, or with others.
    void ShowByTid(int tid, int level = 0);
    void ShowByTidAndStar(int tid, int star);
    // Stands for any hero of an element, or of all elements (0).
    void ShowRaceStarOnly(int race, int star);
    void ShowRaceQualityOnly(int tid, int star, int race, int quality);

    // Marks the hero as chosen: darkened, with a check mark.
    void SetMarkActive(bool isActive);
    void SetBlack(bool isBlack) { itemIcon->SetBlack(isBlack); }
    void SetLockActive(bool isActive) { lockObject->SetActive(isActive); }
    void SetSelectActive(bool isActive) { select->SetActive(isActive); }
    void SetScale(float x, float y) { mUI().RootObject->transform.SetLocalScale({x, y, 1}); }
    // Keeps the button from shrinking while it is pressed.
    void SetBtnWithoutAni();

    UICommonIconComponent& ItemIcon() const { return *itemIcon; }
    // The hero that was passed to Show, or null if the player doesn't have it any more.
    CreatureData* Data() const { return data.Get(); }

    using Drag = std::function<void(const Engine::PointerEvent&, CreatureData* role)>;
    void AddDragComponent(Drag begin, Drag drag, Drag end);

private:
    Part<SceneObject> button = Require("button"), select = Require("select"), mark = Require("mark"),
                      lockObject = Require("lock");
    UICommonIconComponent* itemIcon = nullptr;
    Ref<CreatureData> data;
};

// A scrolling list of heroes. A push may remove any of them, even while the list is drawn:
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
