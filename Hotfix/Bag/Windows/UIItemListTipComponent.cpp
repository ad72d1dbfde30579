/*
 * Copies the rewards it is given and draws a scaled-down cell for each by its index.
 */
#include "Hotfix/Bag/Windows/UIItemListTipComponent.h"

namespace Hotfix {

void UIItemListTipComponent::Awake() {
    OnClick(
        "closeBtn", [this] { Close(); }, Press::Plain);
    grid->OnCellRender = [this](UIPropItemComponent& cell, int index) {
        cell.SetScale(0.57f);
        cell.Show(itemList[static_cast<std::size_t>(index)].tid(), 0);
    };
}

void UIItemListTipComponent::OnShow(const WindowData& data) {
    itemList = data.Get<std::vector<reward_info>>(0);
    // The list must be set before this, because the cells index into it.
    grid->RefreshGroup(static_cast<int>(itemList.size()));
}

}  // namespace Hotfix
