/*
 * Lists the ways to get an item and follows the one that is clicked. OnShow() copies the ways from
 * the item's config row, and the group made in Awake() draws cells and handles clicks by index
 * into that copy.
 */
#include "Hotfix/Bag/Windows/UIItemObtainWayComponent.h"

#include "Hotfix/Access/UIJumpHelper.h"
#include "Hotfix/Config/ConfigComponent.h"
#include "Hotfix/Config/LanguageKey.h"
#include "Hotfix/Config/Rows/Items.h"

namespace Hotfix {

void UIItemObtainWayItemComponent::Show(const std::vector<int>& jumpArgs) {
    SceneObject* const label = mUI().RootObject->Find("Text");
    // A template without the label, or without its text component, shows no name.
    if (auto* text = label ? label->Get<Text>() : nullptr) text->SetText(UIJumpHelper::GetJumpName(jumpArgs));
}

void UIItemObtainWayComponent::Awake() {
    Say({{"titleText", LanguageKey::TITLE_ITEM_OBTAIN_WAY}});
    OnClick("closeBtn", [this] { Close(); });
    groupComp = &CreateGroupList<UIItemObtainWayItemComponent>(mUI(), *grid, *lineTemplate);
    groupComp->OnCellRender = [this](UIItemObtainWayItemComponent& cell, int index) {
        cell.Show(Way(index));
    };
    groupComp->OnCellClick = [this](UIItemObtainWayItemComponent&, SceneObject&, int index) {
        // Close first: the link opens other windows.
        const std::vector<int> way = Way(index);
        // The way was copied above because Way() returns a reference into this window's list.
        Close();
        UIJumpHelper::Jump(way);
    };
}

void UIItemObtainWayComponent::OnShow(const WindowData& data) {
    ways = ConfigComponent::GetOrEmpty<item_proto>(data.Get<int>(0)).c_get_way;
    groupComp->RefreshGroup(static_cast<int>(ways.size()));
}

}  // namespace Hotfix
