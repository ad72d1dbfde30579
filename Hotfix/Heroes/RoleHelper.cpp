/*
 * Connects hero records with the configuration tables and the attribute rules. Most functions read
 * a few attributes from the record, form a table key from them and return the row or a value in
 * it. The larger ones combine such lookups: they list level limits and upcoming skills, judge
 * which classes can be taken, and build hero records for previews. Previews pass their inputs to
 * RoleRules through HeroOf and write the results into a separate record, so the player's own hero
 * isn't changed.
 */
#include "Hotfix/Heroes/RoleHelper.h"

#include "Hotfix/Bag/ItemDefine.h"
#include "Hotfix/Bag/ItemHelper.h"
#include "Hotfix/Bag/VirtualItemBagComponent.h"
#include "Hotfix/Config/ConfigComponent.h"
#include "Hotfix/Core/Arithmetic.h"
#include "Hotfix/Core/Log.h"
#include "Hotfix/Gear/ArtifactComponent.h"
#include "Hotfix/Gear/RoleEquipDataComponent.h"
#include "Hotfix/Gear/SummonerComponent.h"
#include "Hotfix/Heroes/CreatureDataComponent.h"
#include "Hotfix/Heroes/RoleClassTreeData.h"
#include "Hotfix/Heroes/RoleComponent.h"
#include "Hotfix/Heroes/SkillDataComponent.h"
#include "Hotfix/Res/AtlasComponent.h"
#include "Hotfix/UI/UI.h"

namespace Hotfix {
namespace {

const role_proto& ProtoOf(const CreatureData& role) {
    return ConfigComponent::GetOrEmpty<role_proto>(role.Tid());
}

int Value(const CreatureData& role, int key) { return Arithmetic::ToInt(role.GetByKey(key)); }

// The row depends on quality, star and grade, but not on the level. A record needs its star and
// grade before its limits are read.
const role_lv_limit& LvLimitOf(const CreatureData& role) {
    return RoleHelper::GetRoleLvLimit(ProtoOf(role).quality, Value(role, AttrKeyDefine::STAR),
                                      Value(role, AttrKeyDefine::GRADE));
}

}  // namespace

RoleRules RoleHelper::Rules() { return RoleRules(ConfigComponent::Tables()); }

// Gathers the inputs of the rules. Callers that ask about another level, star, grade or class
// replace single fields of the result before they compute.
RoleRules::Hero RoleHelper::HeroOf(const CreatureData& role) {
    return {ProtoOf(role), Value(role, AttrKeyDefine::LEVEL), Value(role, AttrKeyDefine::STAR),
            Value(role, AttrKeyDefine::GRADE), Value(role, AttrKeyDefine::CLASS_ID)};
}

const role_proto* RoleHelper::GetRoleProto(int tid) { return ConfigComponent::Get<role_proto>(tid); }

const role_lv_limit& RoleHelper::GetRoleLvLimit(int quality, int star, int grade) {
    return Rules().LvLimit(quality, star, grade);
}

const role_skill_up& RoleHelper::GetRoleSkillUp(int tid, int lvLimit) {
    return Rules().SkillUp(tid, lvLimit);
}

const role_star* RoleHelper::GetRoleStarInfo(int tid, int star) {
    // Rows for a hero at a star are keyed by the joined tid and star, so a star without a row
    // gives null.
    return ConfigComponent::Get<role_star>(JoinKey(tid, star));
}

const role_star* RoleHelper::GetRoleStarInfo(const CreatureData& role) {
    return GetRoleStarInfo(role.Tid(), Value(role, AttrKeyDefine::STAR));
}

const role_grade* RoleHelper::GetRoleGradeInfo(int grade) { return ConfigComponent::Get<role_grade>(grade); }

const role_grade* RoleHelper::GetRoleGradeInfo(const CreatureData& role) {
    return GetRoleGradeInfo(Value(role, AttrKeyDefine::GRADE));
}

const role_level* RoleHelper::GetRoleLevelInfo(int level) { return ConfigComponent::Get<role_level>(level); }

const role_model* RoleHelper::GetRoleModel(int tid, int star) {
    return ConfigComponent::Get<role_model>(JoinKey(tid, star));
}

// Takes two steps: tid and star give the model row, whose model id gives the resources. A model
// may thus serve several heroes or stars.
const role_model_res* RoleHelper::GetRoleRes(int tid, int star) {
    const role_model* model = GetRoleModel(tid, star);
    return model ? GetRoleRes(model->model) : nullptr;
}

const role_model_res* RoleHelper::GetRoleRes(int modelId) {
    return ConfigComponent::Get<role_model_res>(modelId);
}

const role_model_res* RoleHelper::GetRoleRes(const CreatureData& role) {
    return GetRoleRes(role.Tid(), Value(role, AttrKeyDefine::STAR));
}

const class_levelup* RoleHelper::GetRoleClassLevelup(int classId) {
    return ConfigComponent::Get<class_levelup>(classId);
}

const role_fuse* RoleHelper::GetRoleFuse(std::string_view id) { return ConfigComponent::Get<role_fuse>(id); }

const role_compose* RoleHelper::GetRoleComposeInfo(int quality) {
    return ConfigComponent::Get<role_compose>(quality);
}

int RoleHelper::GetLvLimit(const CreatureData& role) { return LvLimitOf(role).lv_limit; }

int RoleHelper::GetMaxGrade(const CreatureData& role) { return LvLimitOf(role).max_grade; }

int RoleHelper::GetRoleStarLvLimit(int quality, int star, int grade) {
    // The inner lookup finds the highest grade of this star, the outer one the level limit at that
    // grade. The result is the limit that the star allows in the end, not the one at the given
    // grade.
    return GetRoleLvLimit(quality, star, GetRoleLvLimit(quality, star, grade).max_grade).lv_limit;
}

std::vector<int> RoleHelper::GetRoleLvLimits(const CreatureData& role) {
    const role_proto& proto = ProtoOf(role);
    // The set removes duplicates and sorts. If one star has the limits 20 and 30 and the next has
    // 30 and 40, the result is 20, 30, 40.
    std::set<int> limits;
    for (int star = proto.star; star <= proto.max_star; ++star) {
        const role_lv_limit& first = GetRoleLvLimit(proto.quality, star, 0);
        if (first.Id.empty()) break;  // max_star may be far too high
        for (int grade = 0; grade <= first.max_grade; ++grade) {
            const role_lv_limit& row = GetRoleLvLimit(proto.quality, star, grade);
            if (row.Id.empty()) break;  // and so may max_grade
            limits.insert(row.lv_limit);
        }
    }
    return {limits.begin(), limits.end()};
}

int RoleHelper::GetSkillUnlockLevel(const CreatureData& role, int skillId) {
    // The limits ascend, so the first match is the lowest one that brings the skill. The 0 below
    // means that none does.
    for (const int limit : GetRoleLvLimits(role)) {
        if (std::ranges::count(GetRoleSkillUp(role.Tid(), limit).skill_up, skillId) > 0) return limit;
    }
    return 0;
}

const std::vector<int>& RoleHelper::GetRoleSkillsByLvLimit(const CreatureData& role) {
    return GetRoleSkillUp(role.Tid(), GetLvLimit(role)).skill_up;
}

std::vector<int> RoleHelper::GetRoleDisplaySkills(const CreatureData& role) {
    // Must be a copy: the row in the table stays as it is while later skills are appended.
    std::vector<int> skills = GetRoleSkillsByLvLimit(role);
    const int quality = ProtoOf(role).quality;
    const int star = Value(role, AttrKeyDefine::STAR);
    const int maxGrade = GetMaxGrade(role);
    // Looks at the grades after the current one, up to the highest of this star, so that skills
    // still to come are shown as well.
    for (int grade = std::max(0, Value(role, AttrKeyDefine::GRADE)); grade < maxGrade; ++grade) {
        const role_lv_limit& row = GetRoleLvLimit(quality, star, grade + 1);
        if (row.Id.empty()) break;
        const auto& later = GetRoleSkillUp(role.Tid(), row.lv_limit).skill_up;
        // Adds at most one skill per grade, the one at the first position not yet filled. With 2
        // skills so far and 3 in the later row, the third is appended; a row of the same length
        // adds nothing, so upgraded versions of known skills don't appear twice.
        if (later.size() > skills.size()) skills.push_back(later[skills.size()]);
    }
    return skills;
}

int RoleHelper::GetRoleClassRateAttrValue(int classId, int key) {
    const class_levelup* row = GetRoleClassLevelup(classId);
    // An entry is {key, rate}. A missing class and a class without this key both give 0.
    const auto* entry = row ? FindRow(row->rate_attr, key) : nullptr;
    return entry ? At(*entry, 1) : 0;
}

bool RoleHelper::GetStarTabVisible(int tid, int star) {
    const role_star* row = nullptr;
    // The row of the next star decides. At the highest star, or if the next one has no row, the
    // current star's row decides instead.
    if (star < ConfigComponent::GetOrEmpty<role_proto>(tid).max_star) row = GetRoleStarInfo(tid, star + 1);
    if (!row) row = GetRoleStarInfo(tid, star);
    return row && row->mix_way == RoleDefine::STAR_UP_TYPE_AWAKEN;
}

bool RoleHelper::IsRoleInTeamBySid(const std::string& sid) {
    const CreatureData* role = RoleComponent::Instance().GetCreatureData(sid);
    // An unknown sid counts as not in a team.
    return role && IsRoleInTeam(*role);
}

int RoleHelper::GetRoleDisplayStar(const CreatureData& role) { return Value(role, AttrKeyDefine::STAR); }

bool RoleHelper::IsEnoughToLevelup(int level, VirtualItemBagComponent& bag) {
    // Each entry is {item, count}. A level without costs passes, since all_of is true for an empty
    // list.
    return std::ranges::all_of(ConfigComponent::GetOrEmpty<role_level>(level).level_cost,
                               [&](const auto& cost) { return bag.GetItemNum(At(cost, 0)) >= At(cost, 1); });
}

// Decides in steps: classes already taken, then the first step away from the base class, then the
// hero's own branch. If the current class has index 2 in its branch, indexes 1 and 2 are reached,
// 3 depends on the level, and 4 is locked.
int RoleHelper::GetClassUnlockState(const CreatureData& role, const RoleClassTreeData& tree, int classId) {
    if (classId == tree.BaseId() || classId == tree.CurrentId) return CLASS_REACHED;
    const class_levelup* row = GetRoleClassLevelup(classId);
    // The level matters only for the class directly after the current one. A class without a row
    // stays locked.
    const int reachable =
        row && role.GetByKey(AttrKeyDefine::LEVEL) >= row->lv_limit ? CLASS_CAN_TAKE : CLASS_LOCKED;
    const int index = tree.GetIndexInBranch(classId);
    if (tree.CurrentId == tree.BaseId()) return index == 1 ? reachable : CLASS_LOCKED;
    // Once the hero has entered a branch, all classes of the others are locked.
    if (tree.GetBranchId(classId) != tree.GetBranchId(tree.CurrentId)) return CLASS_LOCKED;
    const int current = tree.GetIndexInBranch(tree.CurrentId);
    if (index <= current) return CLASS_REACHED;
    return index == current + 1 ? reachable : CLASS_LOCKED;
}

// Builds a complete hero without gear from the tables alone. Its sid is just the tid as text, so
// two previews of the same hero share it. The record isn't added to RoleComponent, which therefore
// won't dispose it.
CreatureData& RoleHelper::CreateTempRoleData(int tid, int star, int level) {
    auto& role =
        ComponentFactory::CreateData<CreatureData>(std::to_string(tid), CreatureData::CREATURE_TYPE_ROLE);
    role.DataComponent().InitByRoleTid(tid);
    role.SetNumericEventEnable(false);
    // Level and star must be set before the limit, the skills and the attributes, which are all
    // derived from them.
    role.DataComponent().ReinitAttr(ProtoOf(role).delta_attr, level, star);
    role.Update(AttrKeyDefine::LV_LIMIT, GetLvLimit(role));
    const RoleRules::Hero hero = HeroOf(role);
    const std::vector<int> skills = Rules().Skills(hero);
    // The rules ask for the gear's share of each attribute; here it is always zero.
    const auto noGear = [](int) { return std::int64_t{0}; };
    for (const auto& [key, value] : Rules().Compute(hero, skills, noGear)) role.Update(key, value);
    role.Skills()->InitSkillList(skills);
    return role;
}

// Returns a record without attribute values and with its events off. CopyRoleData or
// SimulateCalculateRoleAttr can then fill it.
CreatureData& RoleHelper::CreateRoleData(std::string sid) {
    auto& role = ComponentFactory::CreateData<CreatureData>(std::move(sid), CreatureData::CREATURE_TYPE_ROLE);
    role.AddNumberic();
    role.SetNumericEventEnable(false);
    return role;
}

CreatureData& RoleHelper::CopyRoleData(CreatureData& tempData, const CreatureData& roleData) {
    tempData.DataComponent().CopyProps(roleData);
    return tempData;
}

// Computes what roleData would have at the target level, with its present gear and skills, and
// writes the results to tempData only. The values that tempData held before are kept as last
// values, so that a view can show both.
void RoleHelper::SimulateCalculateRoleAttr(CreatureData& tempData, const CreatureData& roleData,
                                           std::int64_t tarLevel) {
    const auto* equips = roleData.Gear();
    const auto* artifact =
        ArtifactComponent::Instance().Get(roleData.GetStringValue(AttrKeyDefine::ARTIFACT));
    const auto* summoner =
        SummonerComponent::Instance().Get(roleData.GetStringValue(AttrKeyDefine::SUMMONER));
    const auto gear = [&](int key) {
        // Equipment, artifact and summoner may each be absent and then add nothing.
        return Arithmetic::Add(equips ? equips->GetFinalAttrValue(key) : 0,
                               (artifact ? artifact->GetFinalAttrValue(key) : 0) +
                                   (summoner ? summoner->GetFinalAttrValue(key) : 0));
    };
    RoleRules::Hero hero = HeroOf(roleData);
    hero.level = Arithmetic::ToInt(tarLevel);
    for (const auto& [key, value] : Rules().Compute(hero, roleData.SkillList(), gear)) {
        // Must be read before the Update at the end of the loop, which overwrites it.
        const std::int64_t last = tempData.GetByKey(key);
        if (key == AttrKeyDefine::FIGHT_POWER) {
            // Fight power stores its old value directly under the shifted key, while other
            // attributes leave that to RecordLastValue, which gets the new value too.
            tempData.Update(AttrKeyDefine::LAST_VALUE_KEY_START + key, last);
        } else {
            tempData.DataComponent().RecordLastValue(key, value, last);
        }
        tempData.Update(key, value);
    }
}

namespace {

// There are no icon and colour for SSS yet: use those of SS.
int DisplayedQuality(int quality) {
    return quality == RoleDefine::QUALITY_SSS ? CommonQuality::RED : quality;
}

}  // namespace

Engine::Sprite* RoleHelper::RoleQualityIcon(UI& ui, int quality) {
    static constexpr std::string_view letters[] = {"c", "b", "a", "s", "ss"};
    if (quality == RoleDefine::QUALITY_SSS) Log::Warning("sss not exist in the current version");
    // GREEN is the quality that maps to "c", and each one above it takes the next letter.
    // Qualities outside these five give null instead of an access beyond the array.
    const int position = DisplayedQuality(quality) - CommonQuality::GREEN;
    return position >= 0 && position < std::ssize(letters)
               ? ui.AtlasComponent().GetQualitySprite(letters[position])
               : nullptr;
}

Engine::Color RoleHelper::RoleQualityColor(int quality) {
    return ItemHelper::GetItemFrameColor(DisplayedQuality(quality));
}

Engine::Sprite* RoleHelper::RoleRaceIcon(UI& ui, int race) {
    // The race number is part of the sprite name: race 3 asks for "element_3".
    return ui.AtlasComponent().GetRoleSprite("element_" + std::to_string(race));
}

}  // namespace Hotfix
