#include "Hotfix/Config/Rows/Missions.h"
#include "Hotfix/Proto/activities.pb.h"
#include "Practice/Servers/Rules.h"

namespace Practice {

using namespace Hotfix;

namespace {

struct OnlineGifts {
    int taken = 0;
    int since = 0;  // when he took the last one
};

// Who stays gets one gift after the other.
int WaitsSince(const Player& player, const OnlineGifts& gifts) {
    return std::max(gifts.since, player.Info().last_login_time());
}

void GetOnlineGifts(Player& player, const get_new_online_c2s&, get_new_online_s2c& reply) {
    const auto& gifts = player.Of<OnlineGifts>();
    reply.set_last_time(WaitsSince(player, gifts));
    for (int id = 1; id <= gifts.taken; ++id) reply.add_ids(id);
}

void TakeOnlineGift(Player& player, const take_new_online_reward_c2s& request,
                    take_new_online_reward_s2c& reply) {
    auto& gifts = player.Of<OnlineGifts>();
    const auto& gift = player.Find<on_offline>(request.id());
    const int now = player.world.Now();
    RefuseUnless(gift.Id > gifts.taken, Refusal::AlreadyTaken);
    RefuseUnless(gift.Id == gifts.taken + 1 && now >= WaitsSince(player, gifts) + gift.time,
                 Refusal::TooEarly);
    player.Give(gift.reward, reply.mutable_reward());
    gifts = {.taken = gift.Id, .since = now};
    reply.set_last_time(now);
}

void GetActivities(const get_activity_info_c2s&, get_activity_info_s2c&) {}  // none is on

}  // namespace

void EnterActivitiesRules(Rulebook& rules) {
    rules.On(GetOnlineGifts);
    rules.On(TakeOnlineGift);
    rules.On(GetActivities);
}

}  // namespace Practice
