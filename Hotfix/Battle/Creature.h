#pragma once

#include <memory>
#include <string>
#include <vector>

#include "Hotfix/Battle/CreatureCreateData.h"
#include "Hotfix/Battle/CreatureNumbers.h"

namespace Hotfix {

class Battle;
class BossBreakComponent;
class CreatureBattleEffectComponent;
class CreatureBuffComponent;
class CreatureHitComponent;
class CreatureRoundComponent;
class CreatureSkillComponent;
class CreatureStateComponent;

// One unit as the rules know it: who it is, where it stands in its formation, and its numbers. It has no
// picture; a stage keeps one for it, which stands on a Model::Creature, a model in a scene. A battle owns its
// units until its end, the dead ones too.
class Creature {
public:
    static constexpr int CREATURE_TYPE_ROLE = 0;  // also an enemy that looks like a hero
    static constexpr int CREATURE_TYPE_BOSS = 1;
    static constexpr int CREATURE_TYPE_NPC = 3;

    explicit Creature(CreatureCreateData made);
    ~Creature();
    Creature(const Creature&) = delete;

    const std::string& SId() const { return made.Sid; }
    int Tid() const { return made.Tid; }  // a hero's role_proto, or a monster_case
    int Faction() const { return made.Faction; }
    int CreatureType() const { return made.CreatureType; }
    bool IsBoss() const { return made.CreatureType == CREATURE_TYPE_BOSS; }
    int Loaction() const { return made.Loaction; }
    int RowType() const { return made.RowType; }
    int ClassId() const { return made.ClassId; }
    int ModelId() const { return made.ModelID; }
    const std::string& BundleName() const { return made.BundleName; }
    const monster_res_template* Monster() const { return made.Monster; }

    // Of a boss. Both compare only the first part of a row, as the server does.
    bool HasPart(int part) const;
    int GetPartRowType(int part) const;

    CreatureNumbers Data{*this};
    std::vector<int> SkillList;

    bool IsDead() const { return isDead; }
    bool ActionComplete = false;  // in this big round

    // What it did in this battle.
    struct Counts {
        std::int64_t Dealt = 0, Cured = 0, Suffered = 0;
        void Add(int damageType, std::int64_t value);
    } Count;

    // What the battle gives it, in the order in which it comes; none before.
    Hotfix::Battle* Battle = nullptr;
    int Rank = 0;  // its sid's place among the battle's sids, in the order of their bytes
    std::unique_ptr<BossBreakComponent> Break;  // only of a boss
    std::unique_ptr<CreatureStateComponent> State;
    std::unique_ptr<CreatureRoundComponent> Round;
    std::unique_ptr<CreatureBattleEffectComponent> Effects;
    std::unique_ptr<CreatureBuffComponent> Buffs;
    std::unique_ptr<CreatureSkillComponent> Skills;
    std::unique_ptr<CreatureHitComponent> Hits;

    // For the rules only.
    void Die();
    void OnChanged(int key, std::int64_t old);

private:
    int FirstPartOf(int row) const;

    CreatureCreateData made;
    bool isDead = false;
};

}  // namespace Hotfix
