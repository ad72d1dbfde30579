#pragma once

#include "Hotfix/Proto/Repeated.h"
#include "Hotfix/Proto/player.pb.h"
#include "Practice/Servers/Deeds.h"
#include "Practice/Servers/Possessions.h"
#include "Practice/Servers/Refusal.h"
#include "Practice/Servers/States.h"

namespace Practice {

class GameWorld;

// A player of the practice game server, as the rules see him. He stays, whether he is connected or not.
//
// What changes here (goods, heroes, his own numbers) is pushed by itself before the reply. A look-up by an id
// that the client sent refuses the request when nothing has that id.
class Player {
public:
    Player(GameWorld& world, int uid);
    Player(const Player&) = delete;

    GameWorld& world;
    Model::ConfigTables& tables;
    Possessions possessions;  // heroes and bag

    // A feature's own state of this player: player.Of<OnlineGifts>().
    template <class State>
    State& Of() {
        return states.Of<State>();
    }

    // The same for state that begins anew each day: player.OfToday<FreeDraws>().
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

    // The row, hero or item that a request names. Heroes and items stay where they are until others come or
    // go.
    template <class Row, class Key>
    const Row& Find(const Key& id) {
        const Row* const row = tables.Get<Row>(id);
        RefuseUnless(row);
        return *row;
    }
    Hotfix::role_info& Hero(const std::string& sid);
    Hotfix::item_info& Item(const std::string& sid);

    // Costs and goods are [item, count], as tables have them, and so many times that.
    //
    // Takes all of it, or refuses the request with NotEnough and takes nothing.
    void Pay(const Hotfix::RowList& cost, std::int64_t times = 1);
    // Puts it into the bag, and into the reply that says what he got: reply.mutable_rewards().
    using Rewards = Hotfix::Repeated<Hotfix::reward_info>;
    void Give(const Hotfix::RowList& goods, Rewards* rewards, std::int64_t times = 1);
    void GiveLoot(int loot, Rewards* rewards, std::int64_t times = 1);
    void GiveHero(int tid, int star, Rewards* rewards, std::int64_t count = 1);

    std::int64_t Sid() const { return info.sid(); }
    static std::int64_t SidOf(int uid) { return 100'000'000'000 + uid; }
    // His name, picture and numbers; the keys are AttrKeyDefine::PLAYER_LEVEL …
    const Hotfix::player_info& Info() const { return info; }
    Hotfix::player_info& ChangeInfo();
    std::int64_t Get(int key) const;
    void Set(int key, std::int64_t value);

    // Seconds that he has been connected, over all his visits. The server reports each login and request.
    int OnlineSeconds() const;
    void BeginVisit();
    void GoOnVisit();

    // What he did today, by AttrKeyDefine::FRIEND_GIFT_GIVE_TIME …, as his client counts it.
    int CountOfToday(int timedKey) const;
    void CountToday(int timedKey, int by = 1);
    // Those of yesterday go back to 0.
    void BeginCountsAnew();
    // Missions, achievements, activities and the season pass count it: once more, or up to a value. Those
    // that ask for a certain kind of it (heroes of a quality) go by the key.
    void Did(int deed, int times = 1, int key = 0);
    void Reached(int deed, std::int64_t value, int key = 0);
    Deeds& AllDeeds();

    // In the order of the calls, together with what changed. For a player who isn't the one who asks, or
    // outside of a request, both leave at once.
    template <class Message>
    void Push(Message message) {
        CollectChanges();
        early.push_back(std::make_shared<const Message>(std::move(message)));
    }
    template <class Message>
    void PushAfterReply(Message message) {
        late.push_back(std::make_shared<const Message>(std::move(message)));
    }

    // For the server: what has to leave before and after the reply.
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
    int earlierVisits = 0;  // their seconds
    int lastRequest = 0;

public:  // what lasts
    using json = Model::JsonFields<&Player::info, &Player::possessions, &Player::deeds, &Player::states,
                                   &Player::earlierVisits, &Player::lastRequest>;
};

}  // namespace Practice
