#pragma once

#include "Hotfix/Config/Rows/Battle.h"
#include "Hotfix/Config/Rows/Heroes.h"
#include "Hotfix/Heroes/RoleDefine.h"
#include "Model/Config/ConfigTables.h"

namespace Hotfix {

// Computes a hero's attributes and fight power from table rows. The server uses it, too, and the client's
// previews must give the same results: it depends on nothing but tables and values.
class RoleRules {
public:
    explicit RoleRules(Model::ConfigTables& tables) : tables(tables) {}

    struct Hero {
        const role_proto& proto;
        int level, star, grade, classId;
    };

    // The limits at a star and grade, and the skills and attributes at a level cap.
    const role_lv_limit& LvLimit(int quality, int star, int grade) const;
    const role_skill_up& SkillUp(int tid, int lvLimit) const;
    // Returns the skills of the level cap, then those of the class.
    std::vector<int> Skills(const Hero& hero) const;

    // Returns the attribute without level, class and gear: the hero's own value, or the default of all units.
    std::int64_t TemplateValue(const role_proto& proto, int key) const;
    // Returns the factor by which an attribute grows with the level, or 0 if it doesn't grow.
    static int GrowthPara(const role_proto& proto, int level, int key);
    int LvLimitValue(const role_proto& proto, int star, int grade, int key) const;
    // Returns the attribute including level, star, grade and class, but not gear and skills.
    int BaseValue(const Hero& hero, int key) const;

    std::int64_t SkillValue(const std::vector<int>& skills, int key) const;

    // The fight power of one attribute, and of all attributes and skills together.
    float FightCap(int key, std::int64_t value) const;
    std::int64_t FightPower(const std::function<std::int64_t(int key)>& value,
                            const std::vector<int>& skills) const;

    // Computes all values that depend on level, class, skills and gear: first the rates of
    // ADDITION_ATTR_LIST, then the attributes of ROLE_FIGHT_ATTR_LIST, last the fight power.
    using Attribute = std::pair<int, std::int64_t>;
    using Attributes = std::array<Attribute, std::size(RoleDefine::ADDITION_ATTR_LIST) +
                                                 std::size(RoleDefine::ROLE_FIGHT_ATTR_LIST) + 1>;
    // `gear` returns what all worn gear adds to an attribute.
    Attributes Compute(const Hero& hero, const std::vector<int>& skills,
                       const std::function<std::int64_t(int key)>& gear) const;

    // Returns the key of an attribute's rate: 10 → 11, 20 → 21, 30 → 31, others → 0.
    static int GetAdditionAttrKey(int baseKey);

private:
    Model::ConfigTables& tables;
};

}  // namespace Hotfix
