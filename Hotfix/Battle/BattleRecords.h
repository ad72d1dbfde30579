#pragma once

#include <cstdint>
#include <vector>

#include "Hotfix/Config/Rows/Battle.h"
#include "Hotfix/Units/BattleDefine.h"

// Data that the parts of the battle rules pass to each other.
namespace Hotfix {

class Creature;

struct BattleTarget {
    Creature* Target = nullptr;
    std::vector<int> DamagePart;  // of a boss, in the order in which they are hit
    int RowType = 0;
};

// A skill of one unit.
struct SkillData {
    int Skillid = 0;
    int CurCD = 0, LastCastRound = 1;  // counted in turns of the unit
    const skill_proto* SkillProto = nullptr;
    const skill_cast_proto* SkillCastProto = nullptr;
    std::vector<const skill_frame_proto*> Frames;  // parallel to key_frame; null where the row is missing
};

// A turn, as commanded by the server.
struct SkillCommand {
    Creature* Caster = nullptr;
    SkillData* Skill = nullptr;  // null: the unit passes
    int SkillLevel = 0;
    int TargetType = 0;
    bool IsAddSkillComand = false;  // a counterattack: costs and gains nothing, and isn't a turn of its own
    std::vector<BattleTarget> Targets;

    bool IsBye() const { return !Skill; }
};

struct DmgData {
    Creature* DmgCaster;
    Creature* DmgTarget;
    int DmgType;
    std::int64_t DmgValue;
};

// What one key frame does to one target. It is queued until the hits of earlier key frames have landed.
struct FrameResult {
    std::uint64_t InstanceId = 0;  // new each time the object is reused

    int Index = 0;  // the key frame
    bool IsLastFrame = false;
    bool IsAddSkillComand = false;
    Creature* Caster = nullptr;
    Creature* Target = nullptr;
    const skill_frame_proto* SkillFrameProto = nullptr;
    std::vector<int> DamagePartList;
    std::vector<int> TargetBuffs;
    std::vector<int> Otherbuffs;  // those that select their own targets

    int DamageType = 0;
    int DmgRate = 0;
    std::int64_t Damage = 0;
    std::int64_t InitDamage = 0;  // before effects changed it
    std::vector<DmgData> SubDmgDataList;

    bool IsMissed() const { return DamageType == BattleDefine::DMG_TYPE_MISS; }
    void Init(std::int64_t value) { Damage = InitDamage = value; }
};

// A change of a unit's health. Effects may modify it before it is applied.
struct UIDmgStruct {
    Creature* Target = nullptr;
    std::int64_t Damage = 0;  // a heal if negative
    int type = 0;             // BattleDefine::DMG_TYPE_…
    int part = 0;             // 0 for the unit as a whole
    int eleType = 0;
    bool isEndPart = true;  // true for the last part that one hit strikes
};

}  // namespace Hotfix
