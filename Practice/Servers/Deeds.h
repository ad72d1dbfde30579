#pragma once

#include <map>
#include <set>

#include "Hotfix/Proto/Repeated.h"
#include "Hotfix/Proto/missions.pb.h"
#include "Model/Core/JsonHelper.h"

namespace Practice {

// What missions count, by the type of their row in mission_conditions. Other types need no name here.
struct Deed {
    static constexpr int Level = 1;  // the last main level that he passed
    static constexpr int PlayerLevel = 2;
    static constexpr int HeroLevel = 3;  // levels that his heroes gained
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

// A player's counters. A deed counts at once for every kind of task: the missions of the day, which begin
// anew each day, achievements, activities and the season pass. Rules call Player::Did and Player::Reached.
class Deeds {
public:
    static constexpr int Daily = 2, Season = 7;
    static constexpr int TaskTypes[] = {1, Daily, 3, 6, Season};

    void Add(int deed, int key, int count);
    void Raise(int deed, int key, int value);  // never lowers it
    int Count(int taskType, int deed, int key = 0) const;
    void BeginAnew(int taskType) { counts.erase(taskType); }
    void BeginDay(int today);

    // All counters of a kind of task. From then on the client hears of their changes.
    Hotfix::Repeated<Hotfix::event_info> Tell(int taskType);
    // What changed since the last call; has no events when nothing did, or nobody wants to know.
    Hotfix::update_event_s2c TakeChanges() { return std::exchange(changes, {}); }

private:
    void Set(int taskType, int deed, int key, int count);

    std::map<int, std::map<int, std::map<int, int>>> counts;  // by task type, deed and key
    std::set<int> told;                                       // task types
    Hotfix::update_event_s2c changes;
    int day = 0;

public:  // what lasts
    using json = Model::JsonFields<&Deeds::counts, &Deeds::day>;
};

}  // namespace Practice
