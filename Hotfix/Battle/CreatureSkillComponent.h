#pragma once

#include "Hotfix/Battle/BattleRecords.h"

namespace Hotfix {

// The skills of a unit, and the one that it plays: a rush to the first target, key frames whose hits go out
// on their way, and the walk back. Times are in milliseconds, a frame of the tables is 33.
class CreatureSkillComponent {
public:
    // Gives the unit the buffs of its passive skills, with itself as their caster.
    explicit CreatureSkillComponent(Creature& unit);

    // The first one with this id; none for passive ones, too.
    SkillData* GetSkillData(int skillid);
    // Whether one of the skills that the unit can use also gives this buff.
    bool CheckIsPassiveBuff(int buffid) const;

    // Without the passive ones.
    std::vector<SkillData*> All();
    // In the unit's next turn.
    bool CanUse(const SkillData& skill) const;

    void StartUseSkill(SkillCommand& command);
    void SkillUpdate(int frameTime);
    bool IsSkillFin() const { return step == BattleDefine::NULL_STEP; }
    // Of the unit's own way to its target and back, which the engine's clock counts, not the slow motion's.
    bool IsWalking() const { return way != Way::None; }
    void Walk(int frameTime);
    void Stop();  // it died

    // What is seen of the caster from the beginning of the present skill on; 0 for nothing.
    int GetPreFrameAttackEffectId() const;

    // Whether this is the next frame that the target is owed by the skill being played. It is no longer
    // afterwards.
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

    std::vector<std::pair<int, int>> owed;  // the target's rank and the key frame, in the order of the frames
    // Of the key frame at hand.
    std::vector<int> targetBuffs, reselectBuffs;
    std::vector<FrameResult*> results;
};

}  // namespace Hotfix
