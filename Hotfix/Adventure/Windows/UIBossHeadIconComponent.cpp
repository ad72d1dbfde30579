/*
 * Fills a monster's head icon with its picture, level and race, and draws a level's enemies and
 * rewards into two lists. Show looks the monster up in the config and leaves level and race to two
 * helpers, which blank or hide their part at zero. LevelPreview::Show sets a render callback
 * before it fills a list, because the cells are drawn through it.
 */
#include "Hotfix/Adventure/Windows/UIBossHeadIconComponent.h"

#include "Hotfix/Adventure/TeamData.h"
#include "Hotfix/Bag/LootHelper.h"
#include "Hotfix/Config/ConfigComponent.h"
#include "Hotfix/Config/LanguageHelper.h"
#include "Hotfix/Heroes/RoleHelper.h"
#include "Hotfix/Res/AtlasComponent.h"
#include "Hotfix/Units/BattleProtoHelper.h"
#include "Model/UI/FlexibleLayoutGroup.h"

namespace Hotfix {

void UIBossHeadIconComponent::Show(int monsterCase, int monsterLevel) {
    ShowLevel(monsterLevel > 0 ? monsterLevel
                               : ConfigComponent::GetOrEmpty<monster_case>(monsterCase).c_lv_count);
    const monster_res_template* const look = BattleProtoHelper::GetMonsterResTemplate(monsterCase);
    ShowRace(look ? look->ele : 0);
    // The race was already hidden above, so a monster without a template also loses its picture
    // here, and a reused cell doesn't keep the former one.
    if (!look) return headIcon->SetSprite(nullptr);
    AtlasComponent& atlases = mUI().AtlasComponent();
    // Some monsters have the model of a hero.
    const role_model_res* const hero = look->type == 0 ? RoleHelper::GetRoleRes(look->c_model) : nullptr;
    headIcon->SetSprite(hero
                            ? atlases.GetRoleHeadSprite(hero->c_role_icon)
                            : atlases.GetBossHeadSprite(
                                  ConfigComponent::GetOrEmpty<monster_model_proto>(look->c_model).head_icon));
}

void UIBossHeadIconComponent::ShowLevel(int level) {
    levelText->SetText(level == 0 ? "" : LanguageHelper::Get(LanguageKey::LEVEL) + std::to_string(level));
}

void UIBossHeadIconComponent::ShowRace(int race) {
    raceImg->SetEnabled(race > 0);
    if (race > 0) raceImg->SetSprite(RoleHelper::RoleRaceIcon(mUI(), race));
}

void UIBossHeadIconComponent::ShowUnKnown() {
    headIcon->SetSprite(mUI().AtlasComponent().GetBossHeadSprite("unlocked_boss_icon"));
    ShowLevel(0);
    ShowRace(0);
}

void LevelPreview::Show(const LevelRow& level, Heads& heads, Rewards& rewards) {
    // The lambda refers to level, which belongs to the caller, so it is taken off the group again
    // right after the refresh.
    heads.OnCellRender = [&](UIBossHeadIconComponent& head, int index) {
        head.Show(level.boss_born[static_cast<std::size_t>(index)], 0);
    };
    heads.RefreshGroup(static_cast<int>(level.boss_born.size()));
    heads.OnCellRender = nullptr;
    if (auto* const grid = heads.mUI().RootObject->Get<FlexibleLayoutGroup>()) {
        const bool isOneBoss = level.battle_type == 1;
        // With another battle_type the grid keeps the layout it has, even one set by an earlier
        // call for type 1 or 2.
        if (isOneBoss || level.battle_type == 2) {
            using Corner = FlexibleLayoutGroup::Corner;
            grid->SetStartCorner(isOneBoss ? Corner::UpperLeft : Corner::UpperCenter);
            grid->SetChildAlignment(isOneBoss ? Engine::Alignment::UpperLeft
                                              : Engine::Alignment::UpperCenter);
            const auto& rows =
                isOneBoss ? TeamDefine::POS_6V1_DISTRIBUTION : TeamDefine::POS_6V6_DISTRIBUTION;
            grid->SetColumnCounts({std::begin(rows), std::end(rows)});
        }
    }
    // This callback captures nothing, so unlike the one for the heads it can stay set after the
    // call.
    rewards.OnCellRender = [](UIPropItemComponent& cell, const reward_info& reward) { cell.Show(reward); };
    rewards.ObjectsToFill(LootHelper::GetLootRewardInfos(level.pass_reward));
}

}  // namespace Hotfix
