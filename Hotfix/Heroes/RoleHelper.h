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

// The rows that govern a hero, and what follows from them. Rows that a hero may lack are pointers.
class RoleHelper {
public:
    static RoleRules Rules();
    // The state of a record, as the rules take it.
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
    // The first level cap at which it knows the skill; 0: never.
    static int GetSkillUnlockLevel(const CreatureData& role, int skillId);
    static const std::vector<int>& GetRoleSkillsByLvLimit(const CreatureData& role);
    // The skills of its level cap, then what each further grade of this star will add.
    static std::vector<int> GetRoleDisplaySkills(const CreatureData& role);
    static int GetRoleClassRateAttrValue(int classId, int key);
    // Whether the next star is reached in the star tab.
    static bool GetStarTabVisible(int tid, int star);
    static bool IsClassDisable(int /*tid*/) { return false; }

    static bool IsRoleInTeam(const CreatureData& role) { return role.GetByKey(AttrKeyDefine::POS) != 0; }
    static bool IsRoleInTeamBySid(const std::string& sid);
    static int GetRoleDisplayStar(const CreatureData& role);
    // Whether the simulated bag pays for the step from this level to the next.
    static bool IsEnoughToLevelup(int level, VirtualItemBagComponent& bag);

    // How far a class of the tree is from the hero.
    static constexpr int CLASS_LOCKED = 0;
    static constexpr int CLASS_CAN_TAKE = 1;
    static constexpr int CLASS_REACHED = 2;
    static int GetClassUnlockState(const CreatureData& role, const RoleClassTreeData& tree, int classId);

    // Records for previews; whoever makes one disposes it.
    static CreatureData& CreateTempRoleData(int tid, int star, int level);
    // A scratch record without any values, whose changes nobody hears.
    static CreatureData& CreateRoleData(std::string sid);
    static CreatureData& CopyRoleData(CreatureData& tempData, const CreatureData& roleData);
    // Makes the scratch record what the hero would be at that level.
    static void SimulateCalculateRoleAttr(CreatureData& tempData, const CreatureData& roleData,
                                          std::int64_t tarLevel);

    // How windows show what a hero is. The letter of its quality; none below C.
    static Engine::Sprite* RoleQualityIcon(UI& ui, int quality);
    static Engine::Color RoleQualityColor(int quality);
    static Engine::Sprite* RoleRaceIcon(UI& ui, int race);
    static constexpr std::string_view GetRoleRandomIcon(int /*race*/) { return "ui_any_race_star"; }
};

}  // namespace Hotfix
