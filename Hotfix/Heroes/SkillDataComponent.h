#pragma once

#include "Hotfix/Core/LogicLayer.h"

namespace Hotfix {

class CreatureData;

// The skills of a unit.
class SkillDataComponent : public Component {
public:
    void InitSkillList(std::vector<int> skills) { skillList = std::move(skills); }
    // Sets the skills of the hero's level cap and class.
    void RefreshSkills(const CreatureData& role);
    const std::vector<int>& SkillList() const { return skillList; }
    // Returns what passive skills add to an attribute.
    std::int64_t GetFinalAttrValue(int key) const;
    void Dispose() override;

private:
    std::vector<int> skillList;
};

}  // namespace Hotfix
