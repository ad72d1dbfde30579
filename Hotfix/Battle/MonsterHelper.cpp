/*
 * Gathers from the config tables what windows show about units: names, pictures, health, rewards
 * and buffs. MonsterHelper starts from a case id, whose `mould` leads to the monster's resource
 * row; there `type` decides between the picture tables of bosses and those of heroes.
 * CreatureHelper starts from a unit in battle and hands units of FACTION_2 over to MonsterHelper.
 * Nothing is cached here, so each call reads the tables again.
 */
#include "Hotfix/Battle/MonsterHelper.h"

#include "Hotfix/Bag/LootHelper.h"
#include "Hotfix/Battle/Creature.h"
#include "Hotfix/Battle/CreatureBuffComponent.h"
#include "Hotfix/Config/ConfigComponent.h"
#include "Hotfix/Config/LanguageHelper.h"
#include "Hotfix/Heroes/RoleHelper.h"
#include "Hotfix/Player/PlayerComponent.h"
#include "Hotfix/Res/AtlasComponent.h"
#include "Hotfix/Res/UIAssetComponent.h"
#include "Hotfix/UI/UI.h"
#include "Hotfix/Units/AttrHelper.h"
#include "Hotfix/Units/AttrKeyDefine.h"
#include "Hotfix/Units/BattleDefine.h"
#include "Hotfix/Units/BattleProtoHelper.h"

namespace Hotfix {
namespace {

// The first number of a row is the part, the others are loot: {3, 70, 71} puts the rewards of 70
// and 71 into the list of part 3. A row that is empty or names just a part creates no entry.
void AddPartRewards(std::map<int, std::vector<reward_info>>& rewards, const RowList& rows) {
    for (const auto& row : rows) {
        for (std::size_t i = 1; i < row.size(); ++i)
            LootHelper::CalculateLootReward(row[i], rewards[row.front()]);
    }
}

}  // namespace

const monster_res_template& MonsterHelper::GetMonsterResTemplate(int caseId) {
    return ConfigComponent::GetOrEmpty<monster_res_template>(
        ConfigComponent::GetOrEmpty<monster_case>(caseId).mould);
}

std::string MonsterHelper::GetBossName(int caseId) {
    return LanguageHelper::Get(GetMonsterResTemplate(caseId).c_name);
}

std::int64_t MonsterHelper::GetMonsterTrueHPByCaseId(int caseId, int level) {
    const auto& monster = ConfigComponent::GetOrEmpty<monster_case>(caseId);
    const auto healthOf = [](const RowList& rows) {
        return AttrHelper::GetAttrValue(AttrKeyDefine::MAX_HP, rows);
    };
    // Every monster has the health of value_revise. Type 0 adds that of its attribute template,
    // type 1 adds health that grows with the level, and other types add nothing.
    const std::int64_t base = healthOf(monster.value_revise);
    if (monster.type == 0) {
        const auto* const attributes = BattleProtoHelper::GetMonsterAttrTemplate(caseId);
        return base + (attributes ? healthOf(attributes->delta_attr) : 0);
    }
    if (monster.type != 1) return base;
    const auto& row =
        ConfigComponent::GetOrEmpty<monster_auto_value>(level < 1 ? PlayerHelper::GetPlayerLevel() : level);
    const bool isBoss = GetMonsterResTemplate(caseId).type != 0;
    const std::int64_t own = healthOf(isBoss ? row.delta_boss_attr : row.delta_attr);
    const std::int64_t factor = healthOf(monster.player_lv_revise);
    // The factor is per mille, and 0 counts as 1000. The result is rounded up: 101 health with a
    // factor of 1005 gives 101505 / 1000, so 102. The step through float matters too: products
    // above 2^24 may be rounded before the division.
    const auto scaled = static_cast<float>(own * (factor == 0 ? 1000 : factor));
    return base + static_cast<std::int64_t>(std::ceil(scaled / 1000));
}

Engine::Sprite* MonsterHelper::GetBossHeadSpriteById(int caseId, UI& ui) {
    const auto& monster = GetMonsterResTemplate(caseId);
    // c_model refers to different tables: a monster model if the type isn't 0, else a hero's
    // looks.
    if (monster.type != 0) {
        return ui.AtlasComponent().GetBossHeadSprite(
            ConfigComponent::GetOrEmpty<monster_model_proto>(monster.c_model).head_icon);
    }
    const auto* const look = RoleHelper::GetRoleRes(monster.c_model);
    return look ? ui.AtlasComponent().GetRoleHeadSprite(look->c_role_icon) : nullptr;
}

Engine::Texture* MonsterHelper::GetBossPortraitTextureById(int caseId, UI& ui) {
    const auto& monster = GetMonsterResTemplate(caseId);
    return ui.AssetComponent()->GetAsset<Engine::Texture>(
        monster.type != 0 ? ConfigComponent::GetOrEmpty<monster_model_proto>(monster.c_model).bust_card
                          : ConfigComponent::GetOrEmpty<role_model_res>(monster.c_model).c_card);
}

// Relies on the second limb of a pair having the number right after the first one's.
int MonsterHelper::PartTagCorrect(int part) {
    return part == BattleDefine::PART_FRONT2 || part == BattleDefine::PART_BACK2 ? part - 1 : part;
}

std::vector<int> MonsterHelper::GetBossPartList(const RowList& partRows) {
    std::vector<int> parts;
    for (const auto& row : partRows) {
        const int part = PartTagCorrect(At(row, 0));
        const bool isPair = part == BattleDefine::PART_FRONT1 || part == BattleDefine::PART_BACK1;
        // Front and back limbs are listed once, at the place of the first row that names either of
        // the two. Other parts appear as often as the rows name them.
        if (!isPair || std::ranges::find(parts, part) == parts.end()) parts.push_back(part);
    }
    return parts;
}

// Within a part, the rewards of the first pass precede those for idling; the parts are in
// ascending order.
std::map<int, std::vector<reward_info>> MonsterHelper::GetBossPartRewardDic(const boss_level_proto& level) {
    std::map<int, std::vector<reward_info>> rewards;
    AddPartRewards(rewards, level.part_first_pass_reward);
    AddPartRewards(rewards, level.part_hang_reward);
    return rewards;
}

std::vector<PartItemInfo> MonsterHelper::GetBossRewardList(int levelId, const boss_level_proto& level) {
    std::vector<PartItemInfo> list;
    const auto add = [&](const std::vector<reward_info>& rewards, bool isEarned) {
        for (const reward_info& reward : rewards) {
            // A repeated item keeps the count of its first entry; counts aren't added up. If the
            // level gives 10 of an item and isn't passed, and a broken part gives 3 of the same,
            // the entry says 10 and is marked as earned.
            const auto known = std::ranges::find(list, reward.tid(), &PartItemInfo::tid);
            if (known == list.end()) {
                list.push_back({reward.tid(), reward.count(), isEarned});
            } else {
                known->isBroken |= isEarned;
            }
        }
    };
    const auto& challenge = BossChallengeComponent::Instance();
    add(LootHelper::GetLootRewardInfos(level.hang_reward_item), challenge.IsPassLevel(levelId));
    // A level without a boss asks for boss 0.
    const int bossId = level.boss_born.empty() ? 0 : level.boss_born.front();
    std::map<int, std::vector<reward_info>> ofParts;
    AddPartRewards(ofParts, level.part_hang_reward);
    for (const auto& [part, rewards] : ofParts)
        add(rewards, challenge.IsBossPartBroken(levelId, bossId, part));
    // false sorts before true, which puts the unearned items first. The sort is stable, so that
    // both groups keep the order of the tables.
    std::ranges::stable_sort(list, {}, &PartItemInfo::isBroken);
    return list;
}

Engine::Sprite* CreatureHelper::GetHead(const Creature& unit, UI& ui) {
    if (unit.Faction() == BattleDefine::FACTION_2)
        return MonsterHelper::GetBossHeadSpriteById(unit.Tid(), ui);
    // The star is an attribute of the unit and takes part in choosing the look.
    const int star = static_cast<int>(unit.Data.GetByKey(AttrKeyDefine::STAR));
    const auto* const look = RoleHelper::GetRoleRes(unit.Tid(), star);
    return look ? ui.AtlasComponent().GetRoleHeadSprite(look->c_role_icon) : nullptr;
}

Engine::Texture* CreatureHelper::GetPortrait(const Creature& unit, UI& ui) {
    if (unit.Faction() == BattleDefine::FACTION_2)
        return MonsterHelper::GetBossPortraitTextureById(unit.Tid(), ui);
    return ui.AssetComponent()->GetAsset<Engine::Texture>(
        ConfigComponent::GetOrEmpty<role_model_res>(unit.Tid()).c_card);
}

void CreatureHelper::SetPortraitCorrect(Engine::RawImage& image) {
    const auto* const texture = image.GetTexture();
    const auto* const row =
        texture ? ConfigComponent::Get<portrait_correct_rawimage>(texture->Name()) : nullptr;
    if (!row) return;
    // The table has per mille, the window needs fractions: 250 becomes 0.25.
    const auto share = [](int perMille) { return static_cast<float>(perMille) / 1000; };
    image.SetWindow(
        {share(row->uv_rect_x), share(row->uv_rect_y), share(row->uv_rect_u), share(row->uv_rect_v)});
}

std::vector<const BattleBuff*> CreatureHelper::GetBuffList(const Creature& unit) {
    const auto& buffs = unit.Buffs->GetBuffList();
    std::vector<const BattleBuff*> sorted(buffs.begin(), buffs.end());
    // Stable, so that several buffs with one id stay in the order in which the unit holds them.
    std::ranges::stable_sort(sorted, {}, &BattleBuff::Buffid);
    return sorted;
}

std::vector<const BattleBuff*> CreatureHelper::GetCanShowBuffList(const Creature& unit) {
    std::vector<const BattleBuff*> shown = GetBuffList(unit);
    std::erase_if(shown, [](const BattleBuff* buff) { return buff->Row.c_icon.empty(); });
    // The list is sorted by id already, and a stable sort keeps that order among buffs of the same
    // turn.
    std::ranges::stable_sort(shown, std::greater(), &BattleBuff::AddRoundNum);
    return shown;
}

}  // namespace Hotfix
