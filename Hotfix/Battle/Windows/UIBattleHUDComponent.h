#pragma once

#include "Hotfix/Battle/Windows/UIBattleHUD_BossInfo.h"
#include "Hotfix/Battle/Windows/UIBattleHudCtBarComponent.h"
#include "Hotfix/Battle/Windows/UiBattleTeamInfoComponent.h"

namespace Hotfix {

// The battle's HUD: the enemies at the top, the player's team at the bottom, the order of turns, and the
// speed. It only displays what the battle's events report.
class UIBattleHUDComponent : public AUIBaseComponent {
public:
    void Awake();
    void OnShow(const WindowData&) override;
    void OnHide() override;

    void UpdateRound(int roundNum);
    void ShowTurnOf(const Creature& unit);
    void UpdateRoleHp(const Creature& unit);
    void UpdateAnger(const Creature& unit);
    void UpdateBuff(const Creature& unit);
    void UseSkill(const Creature& unit);
    void UseSkillFinsh(const Creature& unit);
    void OnCreatureDead(const Creature& unit);
    // Null if the HUD doesn't show this boss: of several, it shows the first.
    UIBattleHUD_BossInfo* PanelOf(const Creature& boss) const {
        return bossInfo && bossInfo->Boss() == &boss ? bossInfo : nullptr;
    }

private:
    void ShowSpeed();
    void ShowPresent();
    void OnClickSpeed();
    UiBattleTeamInfoComponent* TeamOf(const Creature& unit) const;
    UiBattleTeamRoleModelComponent* FighterOf(const Creature& unit) const;

    Part<UiBattleTeamInfoComponent> ours = Require("UiBattlePlayerTeamInfo");
    Part<SceneObject> bossInfoNode = Require("bossInfo"), EnemyTeamInfoPoint = Require("EnemyTeamInfoPoint"),
                      ctRoot = Require("ctRoot"), turnMark = Require("objRoleAttackEffect");
    Part<Image> speedTextImage = Require("speedTextImage");
    Part<Text> roundTxt = Require("roundTxt");
    UiBattleTeamInfoComponent* theirs = nullptr;
    UIBattleHUD_BossInfo* bossInfo = nullptr;
    UIBattleHudCtBarComponent* ctBarComponent = nullptr;
    Engine::Handle<SceneObject> skillMark;
};

}  // namespace Hotfix
