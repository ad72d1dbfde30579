#pragma once

#include <cstdint>
#include <vector>

#include "Hotfix/Config/Rows/Battle.h"
#include "Hotfix/Units/BattleDefine.h"

// What the rules of a battle hand to each other.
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
    int CurCD = 0, LastCastRound = 1;  // in turns of the unit
    const skill_proto* SkillProto = nullptr;
    const skill_cast_proto* SkillCastProto = nullptr;
    std::vector<const skill_frame_proto*> Frames;  // beside the key frames; none where the row is missing
};

// A turn as the server commands it.
struct SkillCommand {
    Creature* Caster = nullptr;
    SkillData* Skill = nullptr;  // none: the unit passes
    int SkillLevel = 0;
    int TargetType = 0;
    bool IsAddSkillComand = false;  // a counter: it costs and gains nothing, and is no turn of its own
    std::vector<BattleTarget> Targets;

    bool IsBye() const { return !Skill; }
};

struct DmgData {
    Creature* DmgCaster;
    Creature* DmgTarget;
    int DmgType;
    std::int64_t DmgValue;
};

// What one key frame does to one target. It waits there until the frames before it have landed.
struct FrameResult {
    std::uint64_t InstanceId = 0;  // another one each time it is used again

    int Index = 0;  // the key frame
    bool IsLastFrame = false;
    bool IsAddSkillComand = false;
    Creature* Caster = nullptr;
    Creature* Target = nullptr;
    const skill_frame_proto* SkillFrameProto = nullptr;
    std::vector<int> DamagePartList;
    std::vector<int> TargetBuffs;
    std::vector<int> Otherbuffs;  // that look for targets themselves

    int DamageType = 0;
    int DmgRate = 0;
    std::int64_t Damage = 0;
    std::int64_t InitDamage = 0;  // before effects changed it
    std::vector<DmgData> SubDmgDataList;

    bool IsMissed() const { return DamageType == BattleDefine::DMG_TYPE_MISS; }
    void Init(std::int64_t value) { Damage = InitDamage = value; }
};

// A number that a unit's health changes by. Effects may change it before it lands.
struct UIDmgStruct {
    Creature* Target = nullptr;
    std::int64_t Damage = 0;  // heals when it is below 0
    int type = 0;             // BattleDefine::DMG_TYPE_…
    int part = 0;             // 0 for the unit as a whole
    int eleType = 0;
    bool isEndPart = true;  // of the parts that one hit strikes
};

}  // namespace Hotfix
