/*
 * Declares a window that shows rewards as a grid of item cells.
 */
#pragma once

#include "Hotfix/Icons/UIPropItemComponent.h"
#include "Hotfix/Proto/player.pb.h"
#include "Hotfix/Widgets/ItemGroup.h"

namespace Hotfix {

// Lists possible rewards without amounts: Show("UIItemListTip", std::vector<reward_info>{…}).
class UIItemListTipComponent : public AUIBaseComponent {
public:
    void Awake();
    void OnShow(const WindowData& data) override;

private:
    Part<ItemGroup<UIPropItemComponent>> grid = Require("grid");
    // Cells read this by index, so replace it before refreshing the grid.
    std::vector<reward_info> itemList;
};

}  // namespace Hotfix
