#pragma once

#include "Hotfix/Battle/Battle.h"
#include "Hotfix/Battle/Creature.h"
#include "Hotfix/Battle/CreatureBuffComponent.h"
#include "Hotfix/Proto/battle.pb.h"

struct FieldUnit {
    std::int64_t Hp = 1000, MaxHp = 1000, Atk = 100, Speed = 100;
    int Pos = 1;
    std::vector<int> Buffs;  // active from the beginning, without a caster
    std::vector<int> Passive;
    std::map<int, std::int64_t> Numbers;  // by AttrKeyDefine
};

// A battle to test a single rule. Nothing in it is random unless a test wants it: there are no misses and no
// critical hits, speeds don't vary, and buffs always succeed.
//
//     BattleField field({{"buff_proto", "…"}});           // table rows, in addition to the common ones
//     field.Hero("a", {.Atk = 100});
//     field.Enemy("b");
//     field.Use("a", Blow, {"b"});
//     field.Play();
//     EXPECT_EQ(field.Hp("b"), 900);
//
// Each unit has 1000 health, 100 attack and 100 speed, and these skills:
class BattleField {
public:
    static constexpr int Blow = 1;      // damage: 1000 per mille of the attack
    static constexpr int Curse = 2;     // 1 damage, and buff 100
    static constexpr int Bless = 3;     // no damage; buff 200, which selects its own targets
    static constexpr int Shot = 4;      // like Blow, but hits 20 frames later, after the end of the skill
    static constexpr int Volley = 5;    // half a Blow that flies for 10 frames, then half a Blow immediately
    static constexpr int Blessing = 6;  // passive: buff 300

    using Rows = std::map<std::string, std::string>;
    explicit BattleField(const Rows& rows = {});
    ~BattleField();

    using Unit = FieldUnit;
    void Hero(const std::string& sid, const Unit& unit = {});
    void Enemy(const std::string& sid, const Unit& unit = {});
    // Adds monster_case 9. Its parts 1 and 2 are in front, 4 is behind; each has 300 health. Part 1 is weak.
    void Boss(const std::string& sid, const Unit& unit = {});

    // Adds the turns, in their order.
    struct Target {
        Target(const char* sid) : Sid(sid) {}
        Target(const std::string& sid, std::vector<int> parts = {}) : Sid(sid), Parts(std::move(parts)) {}
        std::string Sid;
        std::vector<int> Parts;
    };
    void Use(const std::string& caster, int skill, const std::vector<Target>& targets);
    void Counter(const std::string& caster, const std::vector<Target>& targets);
    void Pass(const std::string& caster);
    void Play();
    // Lets the practice server choose the turns instead.
    void Decide();

    const Hotfix::Creature& operator[](const std::string& sid) const;
    std::int64_t Get(const std::string& sid, int key) const;
    std::int64_t Hp(const std::string& sid) const { return Get(sid, Hotfix::AttrKeyDefine::HP); }
    std::int64_t Atk(const std::string& sid) const { return Get(sid, Hotfix::AttrKeyDefine::ATK); }
    bool HasBuff(const std::string& sid, int buff) const;

    Hotfix::battle_result Result;                  // what the server would send
    Hotfix::BattleCommander* Commander = nullptr;  // decides after the last turn
    std::unique_ptr<Hotfix::Battle> Battle;

private:
    Hotfix::battle_unit_info& Add(const std::string& sid, const Unit& unit);

    Model::ConfigTables tables;
    Hotfix::Stage stage;
    Hotfix::BattleWatcher watcher;
};
