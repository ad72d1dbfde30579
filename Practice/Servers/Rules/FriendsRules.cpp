/*
 * Keeps the players' friendships, requests, daily gifts and boss hunts, and a weekly ranking of
 * damage to bosses. Handlers change the stored state first and then push the result to the players
 * concerned, since the messages are built from that state. CircleOf and HuntOf prepare a player's
 * state on access: the first sets up a newcomer's contacts, the second refills energy. Neighbours
 * are players of the world who aren't real ones, and they answer requests at once. A fight marks
 * the ranking as running, and the first new day in a later week pays it out.
 */
#include "Hotfix/Adventure/LevelDefine.h"
#include "Hotfix/Bag/ItemDefine.h"
#include "Hotfix/Config/ConstProtoDefine.h"
#include "Hotfix/Config/Rows/Constants.h"
#include "Hotfix/Config/Rows/Shops.h"
#include "Hotfix/Config/Rows/Social.h"
#include "Hotfix/Proto/friends.pb.h"
#include "Hotfix/Social/FriendDefine.h"
#include "Hotfix/Units/AttrKeyDefine.h"
#include "Practice/Servers/Rules.h"
#include "Practice/Servers/Rules/BattleRules.h"
#include "Practice/Servers/Rules/ExploreRules.h"
#include "Practice/Servers/Rules/MailRules.h"
#include "Practice/Servers/Rules/Neighbours.h"

// Friends and their bosses.
namespace Practice {

using namespace Hotfix;

namespace {

using Sid = std::int64_t;

// A friendship is stored on both sides, so it must be added and removed in both circles. A request
// is stored only in the circle of the player who was asked. CircleOf clears `isNew` on its first
// call.
struct Circle {
    std::map<Sid, int> friends, applicants;  // when they were added
    bool isNew = true;
};
// Read through OfToday, so it belongs to the current day. `given` holds the receivers and
// `collected` the givers. A waiting gift isn't stored with its receiver: it is found by looking
// into the giver's `given`.
struct GiftsToday {
    std::set<Sid> given, collected;
};
// A player's boss, and the energy that fights against bosses cost.
struct Hunt {
    // Id of a friend_boss_level row, or 0 if there is no boss to fight.
    int boss = 0;
    std::int64_t lost = 0;  // health that the boss has lost
    int searchTime = 0;
    // The -1 means that the energy has never been set, and HuntOf then fills it up. `energyTime`
    // is the moment from which the next point is counted.
    int energy = -1, energyTime = 0;
    std::int64_t damage = 0;  // to all bosses, in the week of the ranking
};
// The ranking of those who hurt bosses.
struct Ranking {
    int week = 0;  // 0 until somebody hurts a boss
};

// Numbers the weeks by whole division, so days 14 to 20 all belong to week 2. The ranking only
// compares these numbers.
int ThisWeek(const GameWorld& world) { return world.Today() / 7; }

int Constant(Player& player, int id) { return At(player.Find<const_params>(id).values, 0); }

// The base limit plus the bonus of the VIP level, such as 30 + 5 = 35. ExchangeGifts uses the same
// number as its daily limit for gifts.
int FriendLimit(Player& player) {
    const int vip = static_cast<int>(player.Get(AttrKeyDefine::VIP_LEVEL));
    return Constant(player, ConstProtoDefine::FRIENDS_LIMIT) +
           player.tables.GetOrEmpty<vip_privilege>(vip).friends_limit;
}

bool IsNeighbour(const Player& player) { return std::ranges::count(Neighbours(player.world), &player) > 0; }

friend_boss_info BossOf(Player& player) {
    Hunt& hunt = player.Of<Hunt>();
    // Resetting the stored id, not just the message, also lets the owner search again, because
    // Search refuses while a boss is set.
    if (!player.tables.Get<friend_boss_level>(hunt.boss)) hunt.boss = 0;  // none, or its row has been removed
    friend_boss_info boss;
    boss.set_tid(hunt.boss);
    boss.set_hit_bloods(static_cast<int>(hunt.lost));
    return boss;
}

// Describes `other` as `player` sees him, so the two arguments can't be swapped: the time and the
// gift states depend on the side.
friend_info FriendOf(Player& player, Player& other, int status) {
    friend_info info;
    info.set_status(status);
    *info.mutable_friend_() = other.Info();
    const auto& since = player.Of<Circle>().friends;
    // Looked up without inserting. After a friendship has ended there is no entry, and the message
    // goes out without a time.
    if (const auto found = since.find(other.Sid()); found != since.end()) info.set_add_time(found->second);
    const auto& own = player.OfToday<GiftsToday>();
    if (own.given.contains(other.Sid())) info.set_positive_gift_status(1);
    // The gift from the other side counts as waiting until the player has noted it in his own
    // `collected`.
    if (other.OfToday<GiftsToday>().given.contains(player.Sid())) {
        info.set_passive_gift_status(own.collected.contains(other.Sid()) ? FriendDefine::GIFT_COLLECTED
                                                                         : FriendDefine::GIFT_WAITS);
    }
    *info.mutable_boss_info() = BossOf(other);
    return info;
}

// The first player receives the message, the second is the one it describes.
void PushFriend(Player& player, Player& other, int status) {
    update_friends_s2c push;
    *push.add_friends() = FriendOf(player, other, status);
    player.Push(push);
}

void PushToFriends(Player& about) {
    // Goes over the friends of `about` and sends his state to them, not theirs to him.
    for (const auto& [sid, since] : about.Of<Circle>().friends)
        PushFriend(about.world.Find(sid), about, FriendDefine::STATUS_UPDATE);
}

applicant_info ApplicantOf(Player& player, Player& other, int status) {
    applicant_info info;
    info.set_status(status);
    // The index operator would insert a missing entry with time 0. Callers therefore have to make
    // sure that `other` is on the list of applicants.
    info.set_time(player.Of<Circle>().applicants[other.Sid()]);
    *info.mutable_applicant() = other.Info();
    return info;
}

void RemoveApplicant(Player& player, Player& other) {
    if (!player.Of<Circle>().applicants.contains(other.Sid())) return;
    update_applicants_s2c push;
    *push.add_applicants() = ApplicantOf(player, other, FriendDefine::STATUS_DELETE);
    player.Of<Circle>().applicants.erase(other.Sid());
    player.Push(push);
}

void Befriend(Player& one, Player& other) {
    // Both sides get the same time, and they get it before the pushes below, which read it.
    one.Of<Circle>().friends[other.Sid()] = other.Of<Circle>().friends[one.Sid()] = one.world.Now();
    // Two players may have asked each other, so requests are cleared in both directions.
    // RemoveApplicant does nothing where there is none.
    for (const auto& [player, friendOf] : {std::pair(&one, &other), std::pair(&other, &one)}) {
        RemoveApplicant(*player, *friendOf);
        PushFriend(*player, *friendOf, FriendDefine::STATUS_ADD);
    }
}

// Neighbours accept all requests, give the new friend a gift and write him a mail.
void Greet(Player& neighbour, Player& player) {
    // The gift has to be noted before Befriend, whose push then already shows it as waiting.
    neighbour.OfToday<GiftsToday>().given.insert(player.Sid());
    Befriend(neighbour, player);
    SendLetter(
        neighbour, player,
        player.world.say("Good to have you as a friend! There is a boss about. Shall we hunt it together?",
                         "很高兴认识你！附近有个首领，要不要一起去打？"));
}

// Returns the strongest boss for the player's level.
int BossFor(Player& player) {
    int boss = 0;
    // The last matching row wins, so this relies on rows in rising order. With bosses from levels
    // 1, 20 and 40, a player of level 25 gets the second. The result stays 0 if no row matches.
    for (const friend_boss_level* row : player.tables.GetAll<friend_boss_level>()) {
        if (player.Get(AttrKeyDefine::PLAYER_LEVEL) >= At(row->friend_limit_level, 0)) boss = row->Id;
    }
    return boss;
}

// New players get a friend and an applicant.
Circle& CircleOf(Player& player) {
    auto& circle = player.Of<Circle>();
    // The exchange clears the flag before anything else is done, so the setup runs once per
    // player. Neighbours lose the flag too but get no starting contacts.
    if (!std::exchange(circle.isNew, false) || IsNeighbour(player)) return circle;
    const auto neighbours = Neighbours(player.world);
    // The first neighbour becomes the friend, with a boss to hunt and a gift to collect. The
    // second becomes the applicant, so the list must hold at least two.
    Player& first = *neighbours[0];
    first.Of<Hunt>().boss = player.tables.GetAll<friend_boss_level>().front()->Id;
    first.OfToday<GiftsToday>().given.insert(player.Sid());
    circle.friends[first.Sid()] = first.Of<Circle>().friends[player.Sid()] = player.world.Now();
    // Dates the request ten minutes back. There is no push here, because handlers that call
    // CircleOf go on to read the lists themselves.
    circle.applicants[neighbours[1]->Sid()] = player.world.Now() - 600;
    return circle;
}

// Energy is refilled over time, up to a limit.
Hunt& HuntOf(Player& player) {
    Hunt& hunt = player.Of<Hunt>();
    const int most = Constant(player, ConstProtoDefine::FRIEND_FORCE_LIMIT), now = player.world.Now();
    // At least 1, as the time is divided by it below.
    const int interval = std::max(Constant(player, ConstProtoDefine::FRIEND_STRENGTH_EACH_REPLY), 1);
    if (hunt.energy < 0) hunt.energy = most;
    // At full energy the clock moves along with the present, so time spent at the limit earns
    // nothing later. FightBoss calls this before it takes energy, which makes the refill start at
    // the fight.
    if (hunt.energy >= most) {
        hunt.energyTime = now;
    } else if (const int steps = (now - hunt.energyTime) / interval; steps > 0) {
        hunt.energy = std::min(most, hunt.energy + steps);
        // Moves on by full intervals and not to the present, to keep the part already waited. With
        // an interval of 600, a start at 1000 and the time 2500, two points are added and the
        // clock is set to 2200, so 300 seconds count towards the next.
        hunt.energyTime += steps * interval;
    }
    return hunt;
}

void GetFriends(Player& player, const get_friend_info_c2s&, get_friend_info_s2c& reply) {
    for (const auto& [sid, since] : CircleOf(player).friends)
        *reply.add_friends() = FriendOf(player, player.world.Find(sid), FriendDefine::STATUS_ADD);
}

// Friends may have a new name or level. On a new day, gifts can be given and collected again.
void PushAllFriends(Player& player) {
    Neighbours(player.world);  // logs them in
    update_friends_s2c push;
    // Reads the circle directly instead of through CircleOf, so a new day alone doesn't set up a
    // newcomer's contacts.
    for (const auto& [sid, since] : player.Of<Circle>().friends)
        *push.add_friends() = FriendOf(player, player.world.Find(sid), FriendDefine::STATUS_UPDATE);
    if (push.friends_size() > 0) player.Push(push);
}

void GetApplicants(Player& player, const get_friend_applicant_info_c2s&,
                   get_friend_applicant_info_s2c& reply) {
    for (const auto& [sid, time] : CircleOf(player).applicants)
        *reply.add_applicants() = ApplicantOf(player, player.world.Find(sid), FriendDefine::STATUS_ADD);
}

void OpenFriends(Player& player, const get_firend_c2s&, get_firend_s2c& reply) {
    constexpr int most = 10;
    const Circle& circle = CircleOf(player);
    PushAllFriends(player);
    auto others = player.world.Players();
    // Real players first.
    std::ranges::stable_partition(others, [](const Player* other) { return !IsNeighbour(*other); });
    for (const Player* other : others) {
        // Leaves out the player himself, his friends, those who have already asked him and players
        // without a name.
        const bool isKnown = other == &player || circle.friends.contains(other->Sid()) ||
                             circle.applicants.contains(other->Sid()) || other->Info().player_name().empty();
        if (!isKnown && reply.players_size() < most) *reply.add_players() = other->Info();
    }
    // Refills the energy first, so the reply shows the present amount and the clock that belongs
    // to it.
    const Hunt& hunt = HuntOf(player);
    reply.set_last_serach_time(hunt.searchTime);
    *reply.mutable_boss_info() = BossOf(player);
    reply.set_power(hunt.energy);
    reply.set_last_recovery_time(hunt.energyTime);
}

// Status 1: the other player's list of friends is full. 2: he has been asked before.
void Apply(Player& player, const apply_for_friend_c2s& request, apply_for_friend_s2c& reply) {
    Player& other = player.world.Find(request.sid());
    Circle& circle = CircleOf(player);
    RefuseUnless(&other != &player && !circle.friends.contains(other.Sid()));
    // The player's own full list refuses the request, while a full list on the other side is an
    // ordinary answer with a status.
    RefuseUnless(std::ssize(circle.friends) < FriendLimit(player), Refusal::LimitReached);
    // Goes through CircleOf so that a newcomer's starting friend exists before his friends are
    // counted.
    Circle& his = CircleOf(other);
    // Stands before the two branches that make friends at once, so neither can push the other
    // player over his limit.
    if (std::ssize(his.friends) >= FriendLimit(other)) return reply.set_status(1);
    if (IsNeighbour(other)) return Greet(other, player);
    // He has asked the player already, so this request counts as an acceptance and nothing has to
    // wait.
    if (circle.applicants.contains(other.Sid())) return Befriend(player, other);
    if (his.applicants.contains(player.Sid())) return reply.set_status(2);
    // Stored before the message is built, because ApplicantOf reads this time.
    his.applicants[player.Sid()] = player.world.Now();
    update_applicants_s2c push;
    *push.add_applicants() = ApplicantOf(other, player, FriendDefine::STATUS_ADD);
    other.Push(push);
}

void Accept(Player& player, const add_friend_c2s& request, add_friend_s2c& reply) {
    Player& other = player.world.Find(request.sid());
    Circle& circle = CircleOf(player);
    RefuseUnless(circle.applicants.contains(other.Sid()), Refusal::NotFound);
    RefuseUnless(std::ssize(circle.friends) < FriendLimit(player), Refusal::LimitReached);
    // Returns before anything changes, so the request stays on the list and can be accepted once
    // the other player has room.
    if (std::ssize(CircleOf(other).friends) >= FriendLimit(other)) return reply.set_status(1);
    if (IsNeighbour(other)) return Greet(other, player);
    Befriend(player, other);
}

void RefuseApplicants(Player& player, const refuse_friend_c2s& request, refuse_friend_s2c&) {
    // A sid that isn't on the list, or is repeated, has no effect. Only the refusing player gets a
    // push: the applicant isn't told.
    for (const Sid sid : request.sids()) RemoveApplicant(player, player.world.Find(sid));
}

void EndFriendship(Player& player, const delete_firend_c2s& request, delete_firend_s2c&) {
    Player& other = player.world.Find(request.sid());
    // Erasing and checking are one step: the count of erased entries tells whether they were
    // friends.
    RefuseUnless(CircleOf(player).friends.erase(other.Sid()) > 0, Refusal::NotFound);
    // Today's gifts aren't touched on either side. Two players who become friends again on the
    // same day therefore can't exchange a second gift.
    CircleOf(other).friends.erase(player.Sid());
    PushFriend(player, other, FriendDefine::STATUS_DELETE);
    PushFriend(other, player, FriendDefine::STATUS_DELETE);
}

void ExchangeGifts(Player& player, const gift_friendship_point_c2s& request,
                   gift_friendship_point_s2c& reply) {
    const Circle& circle = CircleOf(player);
    auto& today = player.OfToday<GiftsToday>();
    // Sets drop repeated sids, so naming a friend twice neither counts nor pays twice.
    const std::set<Sid> give(request.gift_sids().begin(), request.gift_sids().end());
    const std::set<Sid> collect(request.receive_sids().begin(), request.receive_sids().end());
    for (const Sid sid : give)
        RefuseUnless(circle.friends.contains(sid) && !today.given.contains(sid), Refusal::AlreadyTaken);
    // Each gift must come from a friend, must have been given today and must not have been
    // collected yet. These checks and the limits come before the first change, so a refused
    // request changes nothing here.
    for (const Sid sid : collect) {
        RefuseUnless(circle.friends.contains(sid) &&
                         player.world.Find(sid).OfToday<GiftsToday>().given.contains(player.Sid()),
                     Refusal::NotFound);
        RefuseUnless(!today.collected.contains(sid), Refusal::AlreadyTaken);
    }
    const int limit = FriendLimit(player);
    const auto fits = [&](int key, const std::set<Sid>& sids) {
        // The whole request has to fit. With a limit of 30 and 28 gifts today, two more pass but
        // three are refused. An empty list passes even if the count is already above the limit.
        return sids.empty() || player.CountOfToday(key) + std::ssize(sids) <= limit;
    };
    RefuseUnless(fits(AttrKeyDefine::FRIEND_GIFT_GIVE_TIME, give) &&
                     fits(AttrKeyDefine::FRIEND_GIFT_GET_TIME, collect),
                 Refusal::LimitReached);

    today.given.insert(give.begin(), give.end());
    today.collected.insert(collect.begin(), collect.end());
    if (!give.empty()) player.CountToday(AttrKeyDefine::FRIEND_GIFT_GIVE_TIME, static_cast<int>(give.size()));
    if (!collect.empty()) {
        player.CountToday(AttrKeyDefine::FRIEND_GIFT_GET_TIME, static_cast<int>(collect.size()));
        // Pays one heart for each collected gift, through the multiplier.
        player.Give({{CurrencyDefine::FriendHeart, 1}}, reply.mutable_rewards(), std::ssize(collect));
    }
    for (const Sid sid : give) {
        Player& other = player.world.Find(sid);
        // A neighbour gives a gift back at once. This has to come before the update to the player
        // below, which then shows it as waiting.
        if (IsNeighbour(other)) other.OfToday<GiftsToday>().given.insert(player.Sid());
        PushFriend(other, player, FriendDefine::STATUS_UPDATE);
    }
    // A friend may be in both lists, and the union gives him a single entry in the update.
    std::set<Sid> touched = give;
    touched.insert(collect.begin(), collect.end());
    update_friends_s2c push;
    for (const Sid sid : touched)
        *push.add_friends() = FriendOf(player, player.world.Find(sid), FriendDefine::STATUS_UPDATE);
    if (push.friends_size() > 0) player.Push(push);
}

// Returns the fight power of the player's main team, and adds its members to `team` unless that is null.
int PowerOf(Player& player, show_team_info* team) {
    std::int64_t power = 0;
    int pos = 0;
    for (const std::string& sid : player.Of<Teams>().heroes[1]) {
        ++pos;
        const role_info* const hero = player.possessions.FindHero(sid);
        if (!hero) continue;
        power += Possessions::Get(*hero, AttrKeyDefine::FIGHT_POWER);
        // Comes after the sum, so the power is complete even when nobody wants the list of
        // members.
        if (!team) continue;
        show_team_member_info& member = *team->add_member_infos();
        member.set_role_pos(pos);
        member.set_role_tid(hero->tid());
        member.set_role_lv(static_cast<int>(Possessions::Get(*hero, AttrKeyDefine::LEVEL)));
    }
    return static_cast<int>(power);
}

void GetOtherPlayer(Player& player, const get_opposite_player_info_c2s& request,
                    get_opposite_player_info_s2c& reply) {
    Player& other = player.world.Find(request.sid());
    *reply.mutable_player() = other.Info();
    reply.mutable_teams()->set_team_id(1);
    // The call fills in the members of the team in the reply as well as returning the power.
    reply.set_fight(PowerOf(other, reply.mutable_teams()));
}

void Search(Player& player, const search_welfare_c2s&, search_welfare_s2c& reply) {
    Hunt& hunt = HuntOf(player);
    const int now = player.world.Now();
    RefuseUnless(hunt.boss == 0);
    // The search time begins at 0, so a first search doesn't have to wait. With a search at 5000
    // and an interval of 3600, the next is possible from 8600.
    RefuseUnless(now >= hunt.searchTime + Constant(player, ConstProtoDefine::FRIEND_EXPLOR_INTERVAL_TIME),
                 Refusal::TooEarly);
    hunt.boss = BossFor(player);
    // The damage belongs to the previous boss and must not carry over to the new one.
    hunt.lost = 0;
    hunt.searchTime = now;
    for (const int loot : player.Find<friend_boss_level>(hunt.boss).find_reward_loot)
        player.GiveLoot(loot, reply.mutable_rewards());
    reply.set_boss_tid(hunt.boss);
    reply.set_last_serach_time(now);
    // Must follow the changes above, because friends are sent the boss as it is stored.
    PushToFriends(player);
}

void FightBoss(Player& player, const friend_boss_fight_c2s& request, friend_boss_fight_s2c& reply) {
    Player& owner = player.world.Find(request.sid());
    RefuseUnless(&owner == &player || CircleOf(player).friends.contains(owner.Sid()), Refusal::NotFound);
    // `prey` belongs to the owner of the boss and `own` to the fighter. Both are the same object
    // when a player fights his own boss.
    Hunt& prey = owner.Of<Hunt>();
    const auto& level = player.Find<friend_boss_level>(prey.boss);
    const auto playerLevel = player.Get(AttrKeyDefine::PLAYER_LEVEL);
    // Friends need a level within the boss's range, with both ends included: for 20 to 40, level
    // 41 is refused. The owner may fight at any level.
    RefuseUnless(&owner == &player || (playerLevel >= At(level.friend_limit_level, 0) &&
                                       playerLevel <= At(level.friend_limit_level, 1)));
    Hunt& own = HuntOf(player);
    const int cost = Constant(player, ConstProtoDefine::BATTLE_FRIEND_BOSS_COST);
    RefuseUnless(own.energy >= cost, Refusal::NotEnough);

    // The fight starts from the health already lost and leaves the new total in `setup`. If 1000
    // goes in and 1750 comes out, this fight did 750 damage. `prey.lost` may only be overwritten
    // after that difference is taken.
    BattleSetup setup{.bossLost = prey.lost};
    const bool won = Fight(player, level, LevelDefine::LEVEL_TYPE_FRIEND_BOSS, request.team(),
                           reply.mutable_rewards(), &setup);
    own.energy -= cost;
    const std::int64_t damage = setup.bossLost - prey.lost;
    prey.lost = setup.bossLost;
    own.damage += damage;
    // Marks the ranking as running, which RewardHunters needs to see before it pays anything.
    player.world.Of<Ranking>().week = ThisWeek(player.world);
    // These two lists are paid for win and loss alike, the third one below only for the kill.
    for (const auto* loots : {&level.join_battle_loot, &level.per_battle_reward_loot}) {
        for (const int loot : *loots) player.GiveLoot(loot, reply.mutable_rewards());
    }
    if (won) {
        for (const int loot : level.kill_reward_loot) player.GiveLoot(loot, reply.mutable_rewards());
        // Clearing the boss before the pushes makes the owner and his friends see that it is gone.
        // It also allows the next search.
        prey.boss = 0;
        prey.lost = 0;
    }
    reply.set_power(own.energy);
    reply.set_last_recovery_time(own.energyTime);
    reply.set_damage(static_cast<int>(damage));
    reply.set_is_win(won ? 0 : 1);
    update_friend_boss_info_s2c push;
    *push.mutable_boss_info() = BossOf(owner);
    owner.Push(push);
    PushToFriends(owner);
}

// Returns all who have hurt a boss, from the most damage to the least.
std::vector<Player*> Hunters(GameWorld& world) {
    int hunted = 4'000;  // neighbours begin with some damage
    for (Player* neighbour : Neighbours(world)) {
        std::int64_t& damage = neighbour->Of<Hunt>().damage;
        // Only neighbours without damage get a value: the first 6500, the next 9000 and so on.
        // After the weekly reset they are at 0, so the next call fills them in again.
        if (damage == 0) damage = hunted += 2'500;
    }
    auto hunters = world.Players();
    std::erase_if(hunters, [](Player* each) { return each->Of<Hunt>().damage == 0; });
    // Players with equal damage keep the order in which the world lists them.
    std::ranges::stable_sort(hunters, std::greater(), [](Player* each) { return each->Of<Hunt>().damage; });
    return hunters;
}

void GetRanking(Player& player, const friend_point_rank_c2s&, friend_point_rank_s2c& reply) {
    const std::int64_t score = Constant(player, ConstProtoDefine::BOSS_DAMAGE_CONVERSION_SCORE);
    // Filled in first for a player who hasn't hurt a boss and so isn't in the list. If he is, his
    // row replaces this below, with rank and points.
    reply.mutable_self_info()->mutable_player()->CopyFrom(player.Info());
    reply.mutable_self_info()->set_fight(PowerOf(player, nullptr));
    int rank = 0;
    for (Player* each : Hunters(player.world)) {
        // The factor is in hundredths: 6500 damage with a factor of 20 gives 1300 points. The
        // result is cut to the range of an int before it is sent.
        const std::int64_t points = each->Of<Hunt>().damage * score / 100;
        fp_rank_info& row = *reply.add_players();
        *row.mutable_player() = each->Info();
        row.set_rank(++rank);
        row.set_point(static_cast<int>(std::min<std::int64_t>(points, std::numeric_limits<int>::max())));
        row.set_fight(PowerOf(*each, nullptr));
        if (each == &player) *reply.mutable_self_info() = row;
    }
}

mail_info RewardFor(int rank, Model::ConfigTables& tables) {
    mail_info mail;
    mail.set_mail_tid("mail_friend_boss_board_rank");
    mail_kv& place = *mail.add_kv();
    place.set_key(1);
    place.set_value(std::to_string(rank));
    for (const friend_board_rank* band : tables.GetAll<friend_board_rank>()) {
        // Both ends of a band belong to it, and an upper end of 0 leaves it open. A band from 11
        // to 0 therefore takes in rank 500.
        if (rank < band->rank_lower || (band->rank_upper != 0 && rank > band->rank_upper)) continue;
        for (const int id : band->reward) {
            for (const auto& item : tables.GetOrEmpty<loot>(id).c_drop_list)
                Attach(mail, At(item, 0), At(item, 1));
        }
    }
    return mail;
}

// When a week is over, its hunters get their rewards, and a new ranking begins.
void RewardHunters(Player& player) {
    int& week = player.world.Of<Ranking>().week;
    // Nothing is due if no boss was hurt or if the marked week is still running.
    if (week == 0 || week >= ThisWeek(player.world)) return;
    // Reset before paying, so the first player who meets the new day settles the week for all
    // hunters and later calls return above.
    week = 0;
    int rank = 0;
    for (Player* each : Hunters(player.world)) {
        ++rank;
        // The list is already sorted, so resetting the damage during the loop doesn't disturb the
        // ranks.
        each->Of<Hunt>().damage = 0;
        // Neighbours take up ranks but get no mail. A player behind two of them is rewarded for
        // rank 3.
        if (!IsNeighbour(*each)) SendMail(*each, RewardFor(rank, player.tables));
    }
}

}  // namespace

void RegisterFriendsRules(Rulebook& rules) {
    rules.OnNewDay(PushAllFriends);
    rules.OnNewDay(RewardHunters);
    rules.On(GetFriends);
    rules.On(GetApplicants);
    rules.On(OpenFriends);
    rules.On(Apply);
    rules.On(Accept);
    rules.On(RefuseApplicants);
    rules.On(EndFriendship);
    rules.On(ExchangeGifts);
    rules.On(GetOtherPlayer);
    rules.On(Search);
    rules.On(FightBoss);
    rules.On(GetRanking);
}

}  // namespace Practice
