/*
 * Reports and advances a player's progress in the tutorial. The three handlers share one `Guides`
 * map: beginning a guide pays its reward and moves it from 0 to begun, finishing it moves it on,
 * and the list reports the entries made so far.
 */
#include "Practice/Servers/Rules/GuideRules.h"

#include "Hotfix/Config/Rows/Social.h"
#include "Hotfix/Proto/guide.pb.h"
#include "Practice/Servers/Rules.h"

namespace Practice {

using namespace Hotfix;

namespace {

void GetGuides(Player& player, const get_guide_info_c2s&, get_guide_info_s2c& reply) {
    for (const auto& [guide, state] : player.Of<Guides>().states) {
        guide_info& info = *reply.add_guides();
        info.set_tid(guide);
        info.set_state(state);
    }
}

// The reward of a guide is paid when the guide begins.
void TakeReward(Player& player, const take_guide_reward_c2s& request, take_guide_reward_s2c&) {
    const auto& guide = player.Find<guide_proto>(request.guide_id());
    // `[]` adds a missing guide with 0, so its first request passes; after that, begun and
    // finished both refuse the reward.
    int& state = player.Of<Guides>().states[guide.Id];
    RefuseUnless(state == 0, Refusal::AlreadyTaken);
    for (const int loot : guide.reward) player.GiveLoot(loot, nullptr);
    state = Guides::Begun;
}

void Finish(Player& player, const finish_guide_c2s& request, finish_guide_s2c&) {
    player.Of<Guides>().states[player.Find<guide_proto>(request.guide_id()).Id] = Guides::Finished;
}

}  // namespace

void RegisterGuideRules(Rulebook& rules) {
    rules.On(GetGuides);
    rules.On(TakeReward);
    rules.On(Finish);
}

}  // namespace Practice
