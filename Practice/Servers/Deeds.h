#pragma once

#include <map>
#include <set>

#include "Hotfix/Proto/Repeated.h"
#include "Hotfix/Proto/missions.pb.h"
#include "Model/Core/JsonHelper.h"

namespace Practice {

// Events that missions count: values of `type` in the table mission_conditions, as far as rules need them.
struct Deed {
    static constexpr int Level = 1;  // the last main level that was passed
    static constexpr int PlayerLevel = 2;
    static constexpr int HeroLevel = 3;  // levels gained by heroes
    static constexpr int Draw = 4;
    static constexpr int DiamondDraw = 5;
    static constexpr int IdleReward = 6;
    static constexpr int GearUpgrade = 7;
    static constexpr int NewGear = 8;
    static constexpr int NewHero = 9;    // by quality
    static constexpr int BossPart = 10;  // by part
    static constexpr int Purchase = 11;
    static constexpr int Victory = 12;  // in any battle
    static constexpr int AlliedBoss = 13;
};

// A player's counters. An event counts for all task types: daily missions, whose counters are reset every
// day, achievements, activities and the season pass. Rules call Player::Did and Player::Reached.
class Deeds {
public:
    static constexpr int Daily = 2, Season = 7;
    static constexpr int TaskTypes[] = {1, Daily, 3, 6, Season};

    void Add(int deed, int key, int count);
    void Raise(int deed, int key, int value);  // never lowers it
    int Count(int taskType, int deed, int key = 0) const;
    void Reset(int taskType) { counts.erase(taskType); }
    void BeginDay(int today);

    // Returns all counters of a task type. Their changes are pushed to the client from then on.
    Hotfix::Repeated<Hotfix::event_info> Subscribe(int taskType);
    // Returns the changes since the last call, for those task types that the client has requested.
    Hotfix::update_event_s2c TakeChanges() { return std::exchange(changes, {}); }

private:
    void Set(int taskType, int deed, int key, int count);

    std::map<int, std::map<int, std::map<int, int>>> counts;  // by task type, event and key
    std::set<int> subscribed;                                 // task types that the client has requested
    Hotfix::update_event_s2c changes;
    int day = 0;

public:  // for Serialization.h
    using json = Model::JsonFields<&Deeds::counts, &Deeds::day>;
};

}  // namespace Practice
