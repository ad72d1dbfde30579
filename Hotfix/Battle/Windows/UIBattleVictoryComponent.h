#pragma once

#include "Hotfix/Battle/Windows/UIBattleTeamPictureComponent.h"
#include "Hotfix/Icons/UIPropItemComponent.h"
#include "Hotfix/Proto/player.pb.h"
#include "Hotfix/Widgets/LoopList.h"

namespace Hotfix {

// The victory window. Arguments: the rewards, the level and its type. Closing it ends the battle.
class UIBattleVictoryComponent : public AUIBaseComponent {
public:
    void Awake();
    void OnShow(const WindowData& data) override;

private:
    Part<UIBattleTeamPictureComponent> team = Require("team");
    Part<LoopList<UIPropItemComponent, reward_info>> loopList = Require("LoopList");
    Part<SceneObject> rewardBox = Find("rewardBox");  // hidden if there are no rewards
    int levelType = 0;
};

}  // namespace Hotfix
