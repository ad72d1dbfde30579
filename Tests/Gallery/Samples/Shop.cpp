/*
 * Opens the shop windows in a state worth looking at. Gold and VIP samples prepare the player
 * once, behind a guard, and open the window each time; the market opens through its own helper and
 * waits for the first item in its list.
 */
#include "Hotfix/Shop/GoldShopComponent.h"
#include "Hotfix/Shop/ShopComponent.h"
#include "Hotfix/UI/UIComponent.h"
#include "Hotfix/Units/AttrKeyDefine.h"
#include "Practice/Servers/Player.h"
#include "Tests/Gallery/Samples.h"
#include "Tests/Support/Client.h"

using namespace Hotfix;

namespace {

// After taking the free gold, with the countdown to the next.
const Sample goldShop{"UIGoldShop", [](Client& client) {
                          auto& shop = GoldShopComponent::Instance();
                          if (IsFirst(client, "free gold")) {
                              shop.SendBuyCoinRequest(GoldShopComponent::Proto().init_shop.front()).Forget();
                              // The reward opens only after the server has answered, so hiding it
                              // earlier would leave it on top of the shop.
                              client.Shows("UIReward");
                              UIComponent::Instance().Hide("UIReward");
                          }
                          UIComponent::Instance().Show("UIGoldShop");
                      }};

const Sample market{"UIShopView", [](Client& client) {
                        ShopHelper::OpenShopAsync(1);
                        client.Shows("UIShopView/list/0");
                    }};

const Sample vip{"UIVip", [](Client& client) {
                     if (IsFirst(client, "vip")) {
                         client.world.Game().Change([](Practice::Player& player) {
                             player.Set(AttrKeyDefine::VIP_LEVEL, 2);
                             player.Set(AttrKeyDefine::VIP_EXP, 1240);
                         });
                         // Gives the change on the server a few steps to reach the client before
                         // the window reads it.
                         client.Step(3);
                     }
                     UIComponent::Instance().Show("UIVip");
                 }};

}  // namespace
