#pragma once

#include "Hotfix/Battle/BattleRecords.h"

namespace Hotfix {

// The skills of a unit, and the one that it is using: it rushes to the first target, plays the key frames,
// which launch the hits, and walks back. Times are in milliseconds; a frame of the tables has 33.
class CreatureSkillComponent {
public:
    // Gives the unit the buffs of its passive skills, cast by itself.
    explicit CreatureSkillComponent(Creature& unit);

    // Returns the first skill with this id, or null. Passive skills aren't found.
    SkillData* GetSkillData(int skillid);
    // Returns true if one of the unit's active skills also gives this buff.
    bool CheckIsPassiveBuff(int buffid) const;

    // Returns all skills except passive ones.
    std::vector<SkillData*> All();
    // Returns true if the unit could use the skill in its next turn.
    bool CanUse(const SkillData& skill) const;

    void StartUseSkill(SkillCommand& command);
    void SkillUpdate(int frameTime);
    bool IsSkillFin() const { return step == BattleDefine::NULL_STEP; }
    // Walking to the target and back isn't affected by slow motion.
    bool IsWalking() const { return way != Way::None; }
    void Walk(int frameTime);
    void Stop();  // called when the unit dies

    // Returns the effect that the caster shows from the start of the current skill, or 0.
    int GetPreFrameAttackEffectId() const;

    // Returns true if this is the next key frame that is due to hit the target, and removes it from the list.
    bool CanApplyFrameResult(const Creature& target, int frameIndex);

    void CostAnger(std::int64_t change);
    void CommonGainAnger();
    void CostCtValue(std::int64_t change);

private:
    bool CanChooseSkill(int skilltype) const;

    enum class Way { None, Rush, Back };

    void SetSkillStep(int next);
    void OnPlay();
    void SkillCastUpdate(int frameTime);
    void HandleKeyFrame(std::size_t place);
    bool SortBuffs(const skill_frame_proto& row);
    void Dispatch(const skill_frame_proto& row);
    void FinishSkill();
    void PaySkill();
    std::vector<Creature*> Targets() const;
    std::string FrameName(std::size_t place) const;

    Creature& creature;
    std::vector<SkillData> skillList;
    SkillCommand* skillCommand = nullptr;
    int step = BattleDefine::NULL_STEP;
    int curSkillTime = 0, fullSkillTime = 0, lastFrameIndex = -1;
    Way way = Way::None;
    bool isAway = false;
    int movingTime = 0;

    std::vector<std::pair<int, int>> owed;  // key frames still to hit: target's rank and frame, in order
    // For the current key frame.
    std::vector<int> targetBuffs, reselectBuffs;
    std::vector<FrameResult*> results;
};

}  // namespace Hotfix
