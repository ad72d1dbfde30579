#pragma once

#include <ctime>
#include <random>

#include "Model/Config/ConfigTables.h"
#include "Practice/Servers/Player.h"
#include "Practice/Servers/Speech.h"

namespace Practice {

// The state of the practice game server: players and shared data. Use it on the server's thread only.
class GameWorld {
public:
    explicit GameWorld(Model::ConfigTables& tables) : tables(tables) {}
    GameWorld(const GameWorld&) = delete;

    Model::ConfigTables& tables;
    const Speech say;

    // Returns a feature's own state of the whole world: world.Of<MessageBoard>().
    template <class State>
    State& Of() {
        return states.Of<State>();
    }

    // Returns the player with this id, the `sid` of messages. Refuses the request if there is none.
    Player& Find(std::int64_t sid) {
        const auto found = players.find(sid);
        RefuseUnless(found != players.end(), Refusal::NotFound);
        return *found->second;
    }
    // Returns all players, also those who are disconnected.
    std::vector<Player*> Players() const {
        std::vector<Player*> all;
        for (const auto& [sid, player] : players) all.push_back(player.get());
        return all;
    }
    // Returns the player of an account. Creates him if there is none.
    Player& OfAccount(int uid) {
        auto& player = players[Player::SidOf(uid)];
        if (!player) player = std::make_unique<Player>(*this, uid);
        return *player;
    }

    // Server time in seconds, and its day, which begins at midnight UTC.
    int Now() const { return static_cast<int>(milliseconds / 1000); }
    int Today() const { return DayOf(Now()); }
    static int DayOf(int time) { return time / 86400; }
    // Returns the day in the time zone of the client, which is that of this machine. Entries, comments and
    // Player::CountToday use it.
    static int CalendarDayOf(std::time_t time) {
        std::tm local{};
        return localtime_r(&time, &local) ? DayOf(static_cast<int>(time + local.tm_gmtoff)) : 0;
    }

    // Returns a random element, with probabilities in proportion to the weights. The same in each run:
    // world.Pick(tables.GetAll<draw_drop_list>(), &draw_drop_list::weight).
    template <class Range, class Weight>
    std::ranges::range_value_t<Range> Pick(const Range& all, Weight weight) {
        std::vector<double> weights;
        for (const auto& each : all) weights.push_back(std::invoke(weight, each));
        RefuseUnless(!weights.empty());
        return all[std::discrete_distribution<std::size_t>(weights.begin(), weights.end())(random)];
    }
    std::mt19937 random{1};

    std::int64_t milliseconds = 0;  // set by the server before each request and change
    std::int64_t ahead = 0;         // of the machine's clock

    // For the state file. Reading it computes the attributes of heroes from the current tables.
    void WriteTo(std::string& text) const;
    void ReadFrom(const Model::JsonValue& json);

private:
    States states;
    std::map<std::int64_t, std::unique_ptr<Player>> players;
};

}  // namespace Practice
