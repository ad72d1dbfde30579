#pragma once

#include "Practice/Servers/GameWorld.h"
#include "Practice/Servers/Player.h"
#include "Practice/Servers/Rulebook.h"

// clang-format off
// How to write a feature's rules: a whole file, Practice/Servers/Rules/ShopsRules.cpp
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
//     struct GoldExchange {           // what the feature has to know of a player; nobody else sees it
//         std::map<int, int> bought;  // by offer
//     };
//
//     void BuyGold(Player& player, const coin_buy_c2s& request, coin_buy_s2c& reply) {
//         const auto& offer = player.Find<shop_drop_list>(request.id());  // refused if there is no such row
//         int& bought = player.OfToday<GoldExchange>().bought[offer.Id];  // Of<…>: not only of today
//         RefuseUnless(bought < offer.one_buy_num, Refusal::LimitReached);  // the client shows the text
//         player.Pay(offer.money_type_price);                             // refused if he hasn't got it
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
// Check first, change then. At a rule's end the reply says 200, and what changed (goods, heroes, the player's
// numbers) is pushed before it. The rest of the vocabulary stands in Player.h and GameWorld.h:
//     player.Push(message), PushAfterReply(message)     other messages
//     player.Did(Deed::Draw), Reached(…)                what missions and achievements count
//     player.world.Find(request.sid())                  another player: the same calls change and tell him
//     player.world.Of<MessageBoard>()                   what all players share
//     player.world.Now(), Today(), Pick(rows, weight)   time and chance, never the machine's: tests move them
//     Neighbours(player.world)                          company for who plays alone (Rules/Neighbours.h)
//     player.Of<News>().counts[RedDotDefine::TYPE_MAIL] a red dot that the client asks for (Rules/LobbyRules.h)
// All state lasts, by the names of its structs and members (Serialization.h says what they may hold): what is renamed
// begins anew, and what refers to a row by its id may find it gone.
// State that other features look at stands in a header beside the rules, like Rules/ExploreRules.h.
//
// A request without a rule is refused, and the log names it. Tests reach all of it through GameServer.h:
//     game.Change([](Player& player) { … });  game.MoveClock(24h);
//     game.Next<coin_buy_c2s>({.code = Refusal::NotEnough});  {.delay = 3s}  {.pushesComeLate = true}
// clang-format on
namespace Practice {

// Calls each feature's Register…Rules.
void RegisterAllRules(Rulebook& rules);

}  // namespace Practice
