#pragma once

#include "Practice/Servers/GameWorld.h"
#include "Practice/Servers/Player.h"
#include "Practice/Servers/Rulebook.h"

// clang-format off
// How to write a feature's rules. A complete file, Practice/Servers/Rules/ShopsRules.cpp:
//
//     #include "Hotfix/Config/Rows/Shops.h"
//     #include "Hotfix/Bag/ItemDefine.h"
//     #include "Hotfix/Proto/shop.pb.h"
//     #include "Practice/Servers/Rules.h"
//
//     namespace Practice {
//
//     using namespace Hotfix;
//
//     namespace {
//
//     struct GoldExchange {           // a player's state in this feature; only this file knows it
//         std::map<int, int> bought;  // by offer
//     };
//
//     void BuyGold(Player& player, const coin_buy_c2s& request, coin_buy_s2c& reply) {
//         const auto& offer = player.Find<shop_drop_list>(request.id());  // refuses if there is no such row
//         int& bought = player.OfToday<GoldExchange>().bought[offer.Id];  // reset every day; Of<…> isn't
//         RefuseUnless(bought < offer.one_buy_num, Refusal::LimitReached);  // the client displays a text
//         player.Pay(offer.money_type_price);                             // refuses if he can't pay it
//         player.Give({{CurrencyDefine::Gold, offer.num}}, reply.mutable_rewards());
//         ++bought;
//     }
//
//     }  // namespace
//
//     void RegisterShopsRules(Rulebook& rules) { rules.On(BuyGold); }
//
//     }  // namespace Practice
//
// Check everything before changing anything. When a rule returns, the reply gets code 200, and changed items,
// heroes and values of the player are pushed before it. Player.h and GameWorld.h have more functions:
//     player.Push(message), PushAfterReply(message)     other messages
//     player.Did(Deed::Draw), Reached(…)                counters for missions and achievements
//     player.world.Find(request.sid())                  another player; his changes are pushed to him
//     player.world.Of<MessageBoard>()                   state that all players share
//     player.world.Now(), Today(), Pick(rows, weight)   time and chance, which tests control
//     Neighbours(player.world)                          simulated players (Rules/Neighbours.h)
//     player.Of<News>().counts[RedDotDefine::TYPE_MAIL] a red dot that the client requests (Rules/LobbyRules.h)
// All state is saved under the names of its structs and members (Serialization.h lists the supported types):
// renaming one resets it. Table rows that a saved id refers to may have been removed. If other features read
// a state, put it into a header like Rules/ExploreRules.h.
//
// Requests without a rule are refused and logged. Tests control the server through GameServer.h:
//     game.Change([](Player& player) { … });  game.MoveClock(24h);
//     game.Next<coin_buy_c2s>({.code = Refusal::NotEnough});  {.delay = 3s}  {.pushesComeLate = true}
// clang-format on
namespace Practice {

// Calls each feature's Register…Rules.
void RegisterAllRules(Rulebook& rules);

}  // namespace Practice
