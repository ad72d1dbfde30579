#include "Hotfix/Battle/MonsterHelper.h"

#include "Hotfix/Battle/BattleDefine.h"
#include "Hotfix/Battle/Creature.h"
#include "Hotfix/Config/ConfigComponent.h"
#include "Hotfix/Config/LanguageHelper.h"
#include "Hotfix/Heroes/RoleHelper.h"
#include "Hotfix/Res/AtlasComponent.h"
#include "Hotfix/UI/UI.h"

namespace Hotfix {

const monster_res_template& MonsterHelper::GetMonsterResTemplate(int caseId) {
    return ConfigComponent::GetOrEmpty<monster_res_template>(
        ConfigComponent::GetOrEmpty<monster_case>(caseId).mould);
}

std::string MonsterHelper::GetBossName(int caseId) {
    return LanguageHelper::Get(GetMonsterResTemplate(caseId).c_name);
}

Engine::Sprite* MonsterHelper::GetBossHeadSpriteById(int caseId, UI& ui) {
    const auto& monster = GetMonsterResTemplate(caseId);
    if (monster.type != 0) {
        return ui.AtlasComponent().GetBossHeadSprite(
            ConfigComponent::GetOrEmpty<monster_model_proto>(monster.c_model).head_icon);
    }
    const auto* const look = RoleHelper::GetRoleRes(monster.c_model);
    return look ? ui.AtlasComponent().GetRoleHeadSprite(look->c_role_icon) : nullptr;
}

int MonsterHelper::PartTagCorrect(int part) {
    return part == BattleDefine::PART_FRONT2 || part == BattleDefine::PART_BACK2 ? part - 1 : part;
}

std::vector<int> MonsterHelper::GetBossPartList(const RowList& partRows) {
    std::vector<int> parts;
    for (const auto& row : partRows) {
        const int part = PartTagCorrect(At(row, 0));
        const bool isPair = part == BattleDefine::PART_FRONT1 || part == BattleDefine::PART_BACK1;
        if (!isPair || std::ranges::find(parts, part) == parts.end()) parts.push_back(part);
    }
    return parts;
}

Engine::Sprite* CreatureHelper::GetHead(const Creature& unit, UI& ui) {
    if (unit.Faction() == BattleDefine::FACTION_2)
        return MonsterHelper::GetBossHeadSpriteById(unit.Tid(), ui);
    const int star = static_cast<int>(unit.Data.GetByKey(AttrKeyDefine::STAR));
    const auto* const look = RoleHelper::GetRoleRes(unit.Tid(), star);
    return look ? ui.AtlasComponent().GetRoleHeadSprite(look->c_role_icon) : nullptr;
}

}  // namespace Hotfix
