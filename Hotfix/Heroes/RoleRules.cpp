/*
 * Derives a hero's attributes and fight power from table rows. Quality, star and grade select a
 * level cap, and hero and cap together select skills and bonuses. Compute ties the steps together:
 * it fills one array with rates, then with the attributes that these rates scale, and finally
 * derives the power from the finished values. Rows read through GetOrEmpty need no check for null.
 * The order of the steps and the places where fractions are dropped are part of the result.
 */
#include "Hotfix/Heroes/RoleRules.h"

#include "Hotfix/Config/RowLists.h"
#include "Hotfix/Core/Arithmetic.h"

namespace Hotfix {

using namespace Arithmetic;

const role_lv_limit& RoleRules::LvLimit(int quality, int star, int grade) const {
    return tables.GetOrEmpty<role_lv_limit>(JoinKey(quality, star, grade));
}

const role_skill_up& RoleRules::SkillUp(int tid, int lvLimit) const {
    return tables.GetOrEmpty<role_skill_up>(JoinKey(tid, lvLimit));
}

std::vector<int> RoleRules::Skills(const Hero& hero) const {
    const int lvLimit = LvLimit(hero.proto.quality, hero.star, hero.grade).lv_limit;
    std::vector<int> skills = SkillUp(hero.proto.Id, lvLimit).skill_up;
    const std::vector<int>& ofClass = tables.GetOrEmpty<class_levelup>(hero.classId).skill_id;
    // Duplicates are kept, and SkillValue and FightPower count each occurrence.
    skills.insert(skills.end(), ofClass.begin(), ofClass.end());
    return skills;
}

std::int64_t RoleRules::TemplateValue(const role_proto& proto, int key) const {
    // Searched from the end, so the last row of a key wins: {10, 50} followed by {10, 80} gives
    // 80. A negative value counts as 0 and doesn't fall back to the default.
    for (auto row = proto.delta_attr.rbegin(); row != proto.delta_attr.rend(); ++row) {
        if (At(*row, 0) == key) return std::max(0, At(*row, 1));
    }
    const attr_proto* attribute = tables.Get<attr_proto>(key);
    return attribute ? std::max(0, attribute->init) : 0;
}

int RoleRules::GrowthPara(const role_proto& proto, int level, int key) {
    if (key != AttrKeyDefine::MAX_HP && key != AttrKeyDefine::ATK) return 0;
    // Each row holds the first level, the last level and the factor. Both ends belong to the
    // range, the first match counts, and a level outside all ranges doesn't grow.
    for (const auto& row : key == AttrKeyDefine::MAX_HP ? proto.hp_delta_para : proto.atk_delta_para) {
        if (At(row, 0) <= level && level <= At(row, 1)) return At(row, 2);
    }
    return 0;
}

int RoleRules::LvLimitValue(const role_proto& proto, int star, int grade, int key) const {
    // Star and grade act only through the level cap: two combinations with the same cap give the
    // same bonus.
    const int lvLimit = LvLimit(proto.quality, star, grade).lv_limit;
    return ToInt(SumOf(SkillUp(proto.Id, lvLimit).delta_attr, key));
}

int RoleRules::BaseValue(const Hero& hero, int key) const {
    int value = 0;
    const int para = GrowthPara(hero.proto, hero.level, key);
    if (para >= 1) {
        // At level 100 with a factor of 1000, t is 2, p1 is 100 and p2 is about 4925.19, which
        // gives 5025 after rounding down. The steps stay in float because higher precision could
        // end on the other side of a whole number.
        const float t = ToFloat(hero.level) / 100.0f + 1.0f;
        const float p1 = std::pow(10.0f, t);
        const float p2 = std::pow(ToFloat(hero.level - 1), 1.5f) * 5.0f;
        const float growth = ToFloat(para) * (p1 + p2) / 1000.0f;
        value = ToInt(std::floor(growth));
    }
    value = Add(value, ToInt(TemplateValue(hero.proto, key)));
    value = Add(value, LvLimitValue(hero.proto, hero.star, hero.grade, key));
    return Add(value, ToInt(SumOf(tables.GetOrEmpty<class_levelup>(hero.classId).rate_attr, key)));
}

std::int64_t RoleRules::SkillValue(const std::vector<int>& skills, int key) const {
    constexpr int passive = 4;
    std::int64_t sum = 0;
    for (const int id : skills) {
        const skill_proto* skill = tables.Get<skill_proto>(id);
        // Only passive skills change attributes. Ids without a row are skipped.
        if (skill && skill->type == passive) sum += SumOf(skill->passive_attr_add, key);
    }
    return sum;
}

float RoleRules::FightCap(int key, std::int64_t storedValue) const {
    const int value = ToInt(storedValue);
    int factor = 0;
    for (const auto& row : tables.GetOrEmpty<attr_proto>(key).power_para) {
        if (At(row, 0) <= value && value <= At(row, 1)) {
            factor = At(row, 2);
            break;
        }
    }
    // The factor is in hundredths: a value of 250 in a range with factor 40 is worth 100. A value
    // outside all ranges is worth 0.
    return ToFloat(Multiply(value, factor)) * 0.01f;
}

std::int64_t RoleRules::FightPower(const std::function<std::int64_t(int)>& value,
                                   const std::vector<int>& skills) const {
    double sum = 0;
    // Fractions are kept until the end, so two shares of 0.5 still add 1. Skills of every type
    // contribute their power below, not just passive ones.
    for (const int key : RoleDefine::ROLE_FIGHT_ATTR_LIST) sum += FightCap(key, value(key));
    int ofSkills = 0;
    for (const int id : skills) ofSkills = Add(ofSkills, tables.GetOrEmpty<skill_proto>(id).skillpower);
    return ToLong(sum + ofSkills);
}

RoleRules::Attributes RoleRules::Compute(const Hero& hero, const std::vector<int>& skills,
                                         const std::function<std::int64_t(int)>& gear) const {
    Attributes all;
    std::size_t count = 0;
    // Looks only at the entries filled so far. A missing key and a negative value both read as 0.
    const auto find = [&](int key) {
        for (std::size_t i = 0; i < count; ++i) {
            if (all[i].first == key) return std::max<std::int64_t>(0, all[i].second);
        }
        return std::int64_t{0};
    };
    const auto added = [&](int key) { return Add(gear(key), SkillValue(skills, key)); };

    // Rates come from gear and skills alone. They must be stored before the next loop, which would
    // otherwise find 0 and leave the attributes unscaled.
    for (const int key : RoleDefine::ADDITION_ATTR_LIST) all[count++] = {key, added(key)};
    for (const int key : RoleDefine::ROLE_FIGHT_ATTR_LIST) {
        const std::int64_t sum = Add<std::int64_t>(BaseValue(hero, key), added(key));
        const std::int64_t rate = find(GetAdditionAttrKey(key));
        // Rates are in thousandths: a sum of 800 with a rate of 250 becomes 800 * 1.25 = 1000.
        const float factor = ToFloat(Add<std::int64_t>(rate, 1000)) / 1000.0f;
        all[count++] = {key, ToLong(ToFloat(sum) * factor)};
    }
    // Takes the array's last place, after all the values that `find` reads for it.
    all[count] = {AttrKeyDefine::FIGHT_POWER, FightPower(find, skills)};
    return all;
}

int RoleRules::GetAdditionAttrKey(int baseKey) {
    return std::ranges::count(RoleDefine::ROLE_BASE_ATTR_LIST, baseKey) > 0 ? baseKey + 1 : 0;
}

}  // namespace Hotfix
