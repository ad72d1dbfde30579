#pragma once

#include "Hotfix/Proto/Repeated.h"
#include "Hotfix/Proto/player.pb.h"
#include "Practice/Servers/Deeds.h"
#include "Practice/Servers/Possessions.h"
#include "Practice/Servers/Refusal.h"
#include "Practice/Servers/States.h"

namespace Practice {

class GameWorld;

// A player of the practice game server. Exists while he is disconnected, too.
//
// Changes of his items, heroes and own values are pushed before the reply. Functions that look something up
// by an id from the client refuse the request if it doesn't exist.
class Player {
public:
    Player(GameWorld& world, int uid);
    Player(const Player&) = delete;

    GameWorld& world;
    Model::ConfigTables& tables;
    Possessions possessions;  // heroes and bag

    // Returns a feature's own state of this player: player.Of<OnlineGifts>().
    template <class State>
    State& Of() {
        return states.Of<State>();
    }

    // The same for state that is reset every day: player.OfToday<FreeDraws>().
    template <class State>
    struct Daily {
        int day = 0;
        State state;
    };
    template <class State>
    State& OfToday() {
        auto& [day, state] = Of<Daily<State>>();
        if (std::exchange(day, Today()) != Today()) state = State();
        return state;
    }

    // Return the row, hero or item that a request names. References to heroes and items become invalid when
    // others are added or removed.
    template <class Row, class Key>
    const Row& Find(const Key& id) {
        const Row* const row = tables.Get<Row>(id);
        RefuseUnless(row);
        return *row;
    }
    Hotfix::role_info& Hero(const std::string& sid);
    Hotfix::item_info& Item(const std::string& sid);

    // Costs and goods are lists of [item, count], as in tables. `times` multiplies the counts.
    //
    // Removes all of the cost. If there isn't enough, removes nothing and refuses the request with NotEnough.
    void Pay(const Hotfix::RowList& cost, std::int64_t times = 1);
    // Adds the goods to the bag and, unless null, to the rewards of the reply: reply.mutable_rewards().
    using Rewards = Hotfix::Repeated<Hotfix::reward_info>;
    void Give(const Hotfix::RowList& goods, Rewards* rewards, std::int64_t times = 1);
    void GiveLoot(int loot, Rewards* rewards, std::int64_t times = 1);
    void GiveHero(int tid, int star, Rewards* rewards, std::int64_t count = 1);

    std::int64_t Sid() const { return info.sid(); }
    static std::int64_t SidOf(int uid) { return 100'000'000'000 + uid; }
    // Name, picture and values. The keys of the values are AttrKeyDefine::PLAYER_LEVEL …
    const Hotfix::player_info& Info() const { return info; }
    Hotfix::player_info& ChangeInfo();
    std::int64_t Get(int key) const;
    void Set(int key, std::int64_t value);

    // Total time that the player has been connected, in seconds. The server reports each login and request.
    int OnlineSeconds() const;
    void BeginVisit();
    void ContinueVisit();

    // Daily counters. The keys are AttrKeyDefine::FRIEND_GIFT_GIVE_TIME … Days are those of the client.
    int CountOfToday(int timedKey) const;
    void CountToday(int timedKey, int by = 1);
    // Resets the daily counters of earlier days.
    void ResetOldCounts();
    // Increase a counter by `times`, or to `value`. Missions, achievements, activities and the season pass
    // use these counters. The key is for conditions that count only a part, such as heroes of one quality.
    void Did(int deed, int times = 1, int key = 0);
    void Reached(int deed, std::int64_t value, int key = 0);
    Deeds& AllDeeds();

    // Send a message before or after the reply, in the order of the calls and of other changes. If the player
    // isn't waiting for a reply, both send it immediately.
    template <class Message>
    void Push(Message message) {
        CollectChanges();
        early.push_back(std::make_shared<const Message>(std::move(message)));
    }
    template <class Message>
    void PushAfterReply(Message message) {
        late.push_back(std::make_shared<const Message>(std::move(message)));
    }

    // Called by the server: return the messages to send before and after the reply.
    using Pushes = std::vector<std::shared_ptr<const google::protobuf::Message>>;
    Pushes TakePushes();
    Pushes TakeLatePushes() { return std::exchange(late, {}); }

private:
    int Today() const;
    void CollectChanges();
    void GiveExperience(std::int64_t count);

    Hotfix::player_info info;
    bool infoChanged = false;
    States states;
    Deeds deeds;
    Pushes early, late;
    int earlierVisits = 0;  // in seconds
    int lastRequest = 0;

public:  // for Serialization.h
    using json = Model::JsonFields<&Player::info, &Player::possessions, &Player::deeds, &Player::states,
                                   &Player::earlierVisits, &Player::lastRequest>;
};

}  // namespace Practice
