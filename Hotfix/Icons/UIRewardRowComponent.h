#pragma once

#include "Hotfix/Icons/UIPropItemComponent.h"
#include "Hotfix/Proto/player.pb.h"
#include "Hotfix/Widgets/ItemGroup.h"

namespace Hotfix {

// A short row of rewards, for example those of a mission, a level or a day:
//
//     <object ref="itemNode" …> <HorizontalGroup spacing="12"/> <include template="UIPropItem"/> </object>
//     Part<UIRewardRowComponent> rewards = Require("itemNode");
//     rewards->Show(LootHelper::GetLootRewardInfos(mission.reward));
class UIRewardRowComponent : public ItemGroup<UIPropItemComponent> {
public:
    void Show(const std::vector<reward_info>& rewards) {
        OnCellRender = [&](UIPropItemComponent& cell, int index) {
            cell.clickSound = cellSound;
            cell.Show(rewards[static_cast<std::size_t>(index)]);
        };
        RefreshGroup(static_cast<int>(rewards.size()));
        OnCellRender = nullptr;
    }
};

}  // namespace Hotfix
