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

// A unit of the battle rules: its identity, position in the formation and attributes. It has no graphics: a
// stage creates a Body for it, which uses a Model::Creature, the model in the scene. The battle owns its
// units until the end, dead ones included.
class Creature {
public:
    static constexpr int CREATURE_TYPE_ROLE = 0;  // also enemies that look like heroes
    static constexpr int CREATURE_TYPE_BOSS = 1;
    static constexpr int CREATURE_TYPE_NPC = 3;

    explicit Creature(CreatureCreateData made);
    ~Creature();
    Creature(const Creature&) = delete;

    const std::string& SId() const { return made.Sid; }
    int Tid() const { return made.Tid; }  // a role_proto for heroes, otherwise a monster_case
    int Faction() const { return made.Faction; }
    int CreatureType() const { return made.CreatureType; }
    bool IsBoss() const { return made.CreatureType == CREATURE_TYPE_BOSS; }
    int Loaction() const { return made.Loaction; }
    int RowType() const { return made.RowType; }
    int ClassId() const { return made.ClassId; }
    int ModelId() const { return made.ModelID; }
    const std::string& BundleName() const { return made.BundleName; }
    const monster_res_template* Monster() const { return made.Monster; }

    // For bosses. Both check only the first part of each row, as the server does.
    bool HasPart(int part) const;
    int GetPartRowType(int part) const;

    CreatureNumbers Data{*this};
    std::vector<int> SkillList;

    bool IsDead() const { return isDead; }
    bool ActionComplete = false;  // in this big round

    // Statistics of this battle.
    struct Counts {
        std::int64_t Dealt = 0, Cured = 0, Suffered = 0;
        void Add(int damageType, std::int64_t value);
    } Count;

    // Set by the battle, in this order. Null before.
    Hotfix::Battle* Battle = nullptr;
    int Rank = 0;                               // index of its sid among the battle's sids, in byte order
    std::unique_ptr<BossBreakComponent> Break;  // null unless it is a boss
    std::unique_ptr<CreatureStateComponent> State;
    std::unique_ptr<CreatureRoundComponent> Round;
    std::unique_ptr<CreatureBattleEffectComponent> Effects;
    std::unique_ptr<CreatureBuffComponent> Buffs;
    std::unique_ptr<CreatureSkillComponent> Skills;
    std::unique_ptr<CreatureHitComponent> Hits;

    // Only called by the rules.
    void Die();
    void OnChanged(int key, std::int64_t old);

private:
    int FirstPartOf(int row) const;

    CreatureCreateData made;
    bool isDead = false;
};

}  // namespace Hotfix
