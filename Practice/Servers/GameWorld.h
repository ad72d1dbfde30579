#pragma once

#include <ctime>
#include <random>

#include "Model/Config/ConfigTables.h"
#include "Practice/Servers/Player.h"
#include "Practice/Servers/Speech.h"

namespace Practice {

// What the practice game server knows: its players, and what they share. Only on its thread.
class GameWorld {
public:
    explicit GameWorld(Model::ConfigTables& tables) : tables(tables) {}
    GameWorld(const GameWorld&) = delete;

    Model::ConfigTables& tables;
    const Speech say;

    // A feature's own state of the whole world: world.Of<MessageBoard>().
    template <class State>
    State& Of() {
        return states.Of<State>();
    }

    // By the id that messages have for a player; refuses the request when there is none.
    Player& Find(std::int64_t sid) {
        const auto found = players.find(sid);
        RefuseUnless(found != players.end(), Refusal::NotFound);
        return *found->second;
    }
    // Everybody who has ever been here, whether he is connected or not.
    std::vector<Player*> Players() const {
        std::vector<Player*> all;
        for (const auto& [sid, player] : players) all.push_back(player.get());
        return all;
    }
    // The player of an account, who may be new.
    Player& OfAccount(int uid) {
        auto& player = players[Player::SidOf(uid)];
        if (!player) player = std::make_unique<Player>(*this, uid);
        return *player;
    }

    // Server time in seconds, and the day, which begins at midnight UTC.
    int Now() const { return static_cast<int>(milliseconds / 1000); }
    int Today() const { return DayOf(Now()); }
    static int DayOf(int time) { return time / 86400; }
    // By the device's calendar, which is this machine's: entries, comments and what a player may do so many
    // times a day go by it.
    static int CalendarDayOf(std::time_t time) {
        std::tm local{};
        return localtime_r(&time, &local) ? DayOf(static_cast<int>(time + local.tm_gmtoff)) : 0;
    }

    // One of them, each as likely as its weight says, and the same ones in each run:
    // world.Pick(tables.GetAll<draw_drop_list>(), &draw_drop_list::weight).
    template <class Range, class Weight>
    std::ranges::range_value_t<Range> Pick(const Range& all, Weight weight) {
        std::vector<double> weights;
        for (const auto& each : all) weights.push_back(std::invoke(weight, each));
        RefuseUnless(!weights.empty());
        return all[std::discrete_distribution<std::size_t>(weights.begin(), weights.end())(random)];
    }
    std::mt19937 random{1};

    std::int64_t milliseconds = 0;  // the server sets it before anything happens
    std::int64_t ahead = 0;         // of the machine's clock

    // What lasts. Heroes are as strong afterwards as today's tables say.
    void WriteTo(std::string& text) const;
    void ReadFrom(const Model::JsonValue& json);

private:
    States states;
    std::map<std::int64_t, std::unique_ptr<Player>> players;
};

}  // namespace Practice
