#pragma once

#include "Hotfix/Config/Rows/Battle.h"
#include "Hotfix/Config/Rows/Heroes.h"
#include "Hotfix/Heroes/RoleDefine.h"
#include "Model/Config/ConfigTables.h"

namespace Hotfix {

// How a hero's attributes and fight power follow from its rows. The server computes them, the client's
// previews must come to the same numbers: nothing here knows more than tables and values.
class RoleRules {
public:
    explicit RoleRules(Model::ConfigTables& tables) : tables(tables) {}

    struct Hero {
        const role_proto& proto;
        int level, star, grade, classId;
    };

    // What the hero can reach at its star and grade, and what it knows there.
    const role_lv_limit& LvLimit(int quality, int star, int grade) const;
    const role_skill_up& SkillUp(int tid, int lvLimit) const;
    // The skills of the level cap, then those of the class.
    std::vector<int> Skills(const Hero& hero) const;

    // An attribute before level, class and gear: what every unit has, or what the template says instead.
    std::int64_t TemplateValue(const role_proto& proto, int key) const;
    // How strongly an attribute grows with the level; 0: not at all.
    static int GrowthPara(const role_proto& proto, int level, int key);
    int LvLimitValue(const role_proto& proto, int star, int grade, int key) const;
    // The attribute with level, star, grade and class, without gear and skills.
    int BaseValue(const Hero& hero, int key) const;

    std::int64_t SkillValue(const std::vector<int>& skills, int key) const;

    // What one attribute and all of them are worth.
    float FightCap(int key, std::int64_t value) const;
    std::int64_t FightPower(const std::function<std::int64_t(int key)>& value,
                            const std::vector<int>& skills) const;

    // Everything that depends on level, class, skills and gear: first the rates of ADDITION_ATTR_LIST, then
    // the attributes of ROLE_FIGHT_ATTR_LIST, last the fight power.
    using Attribute = std::pair<int, std::int64_t>;
    using Attributes = std::array<Attribute, std::size(RoleDefine::ADDITION_ATTR_LIST) +
                                                 std::size(RoleDefine::ROLE_FIGHT_ATTR_LIST) + 1>;
    // `gear` says what everything worn adds to an attribute.
    Attributes Compute(const Hero& hero, const std::vector<int>& skills,
                       const std::function<std::int64_t(int key)>& gear) const;

    // 10 → 11, 20 → 21, 30 → 31, others → 0.
    static int GetAdditionAttrKey(int baseKey);

private:
    Model::ConfigTables& tables;
};

}  // namespace Hotfix
