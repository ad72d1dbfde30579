#pragma once

#include "Engine/Core/Maths.h"
#include "Hotfix/Heroes/CreatureData.h"
#include "Hotfix/Heroes/RoleRules.h"

namespace Engine {
class Sprite;
}

namespace Hotfix {

class RoleClassTreeData;
class UI;
class VirtualItemBagComponent;

// Table rows of heroes, and values that follow from them. Rows that may be missing are returned as pointers.
class RoleHelper {
public:
    static RoleRules Rules();
    // Returns the record's state in the form that RoleRules takes.
    static RoleRules::Hero HeroOf(const CreatureData& role);

    static const role_proto* GetRoleProto(int tid);
    static const role_lv_limit& GetRoleLvLimit(int quality, int star, int grade);
    static const role_skill_up& GetRoleSkillUp(int tid, int lvLimit);
    static const role_star* GetRoleStarInfo(int tid, int star);
    static const role_star* GetRoleStarInfo(const CreatureData& role);
    static const role_grade* GetRoleGradeInfo(int grade);
    static const role_grade* GetRoleGradeInfo(const CreatureData& role);
    static const role_level* GetRoleLevelInfo(int level);
    static const role_model* GetRoleModel(int tid, int star);
    static const role_model_res* GetRoleRes(int tid, int star);
    static const role_model_res* GetRoleRes(int modelId);
    static const role_model_res* GetRoleRes(const CreatureData& role);
    static const class_levelup* GetRoleClassLevelup(int classId);
    static const role_fuse* GetRoleFuse(std::string_view id);
    static const role_compose* GetRoleComposeInfo(int quality);

    // The level cap at the hero's star and grade, and the highest grade of its star.
    static int GetLvLimit(const CreatureData& role);
    static int GetMaxGrade(const CreatureData& role);
    // The level cap at the highest grade of that star.
    static int GetRoleStarLvLimit(int quality, int star, int grade);
    // All level caps that the hero can reach, ascending.
    static std::vector<int> GetRoleLvLimits(const CreatureData& role);
    // Returns the first level cap that unlocks the skill, or 0 if none does.
    static int GetSkillUnlockLevel(const CreatureData& role, int skillId);
    static const std::vector<int>& GetRoleSkillsByLvLimit(const CreatureData& role);
    // Returns the skills of the current level cap, then the skill that each further grade of this star adds.
    static std::vector<int> GetRoleDisplaySkills(const CreatureData& role);
    static int GetRoleClassRateAttrValue(int classId, int key);
    // Returns true if the next star is gained in the star tab, not by fusion.
    static bool GetStarTabVisible(int tid, int star);
    static bool IsClassDisable(int /*tid*/) { return false; }

    static bool IsRoleInTeam(const CreatureData& role) { return role.GetByKey(AttrKeyDefine::POS) != 0; }
    static bool IsRoleInTeamBySid(const std::string& sid);
    static int GetRoleDisplayStar(const CreatureData& role);
    // Returns true if the simulated bag holds the cost of the next level.
    static bool IsEnoughToLevelup(int level, VirtualItemBagComponent& bag);

    // The states of a class in the hero's tree.
    static constexpr int CLASS_LOCKED = 0;
    static constexpr int CLASS_CAN_TAKE = 1;
    static constexpr int CLASS_REACHED = 2;
    static int GetClassUnlockState(const CreatureData& role, const RoleClassTreeData& tree, int classId);

    // These create records for previews. The caller disposes them.
    static CreatureData& CreateTempRoleData(int tid, int star, int level);
    // Creates a record without attributes, which raises no events.
    static CreatureData& CreateRoleData(std::string sid);
    static CreatureData& CopyRoleData(CreatureData& tempData, const CreatureData& roleData);
    // Sets the attributes of `tempData` to those that the hero would have at that level.
    static void SimulateCalculateRoleAttr(CreatureData& tempData, const CreatureData& roleData,
                                          std::int64_t tarLevel);

    // How windows display heroes. The quality's icon is a letter; null for qualities below C.
    static Engine::Sprite* RoleQualityIcon(UI& ui, int quality);
    static Engine::Color RoleQualityColor(int quality);
    static Engine::Sprite* RoleRaceIcon(UI& ui, int race);
    static constexpr std::string_view GetRoleRandomIcon(int /*race*/) { return "ui_any_race_star"; }
};

}  // namespace Hotfix
