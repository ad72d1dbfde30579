#pragma once

#include "Practice/Servers/GameWorld.h"
#include "Practice/Servers/Player.h"
#include "Practice/Servers/Rulebook.h"

// How to write a feature's rules
//
// They stand in Practice/Servers/Rules/<Feature>Rules.cpp, which includes this header and its messages. A
// rule is a function of the player who asks, his request and the reply. It checks first and changes then, and
// when it comes to its end the reply says 200. A whole file:
//
//     struct OnlineGifts {  // what the feature has to know of a player; nobody else sees it
//         int taken = 0, since = 0;
//     };
//
//     void TakeOnlineGift(Player& player, const take_new_online_reward_c2s& request,
//                         take_new_online_reward_s2c& reply) {
//         auto& gifts = player.Of<OnlineGifts>();
//         const auto& gift = player.Find<on_offline>(request.id());      // no such row: refused
//         RefuseUnless(gift.Id == gifts.taken + 1);                      // the client shows why (Refusal.h)
//         RefuseUnless(player.world.Now() >= gifts.since + gift.time);
//         player.Pay({{CurrencyDefine::Gold, 10}});                      // or refused: not enough
//         player.Give(gift.reward, reply.mutable_reward());              // into the bag, and into the reply
//         ++gifts.taken;
//         gifts.since = player.world.Now();
//     }
//
//     void EnterActivitiesRules(Rulebook& rules) { rules.On(TakeOnlineGift); }
//
// - Goods, heroes and the player's own numbers are pushed by themselves, before the reply: `possessions` and
//   `Set` do it. Other messages: `player.Push(message)`, or `PushAfterReply`.
// - Others: `player.world.Find(request.sid())` is a Player like this one, whom the same calls change and
// tell.
//   What all share: `player.world.Of<MessageBoard>()`.
// - Time is `player.world.Now()` and `Today()`, never the machine's: tests move it.
// - State that other features or tests look at stands in a header beside the rules, like ExploreRules.h.
// - A red dot that the client asks for is on while `player.Of<News>().counts[type]` isn't 0 (LobbyRules.h).
// - A request without a rule is refused, and the log names it.
//
// Tests reach all of it (GameServer.h): `game.Change([](Player& player) { … })`, `game.MoveClock(24h)`,
// `game.Next<draw_card_c2s>({.code = Refusal::NotEnough})`, `{.delay = 3s}` or `{.pushesComeLate = true}`.
namespace Practice {

// Calls each feature's Enter…Rules.
void EnterAllRules(Rulebook& rules);

}  // namespace Practice
