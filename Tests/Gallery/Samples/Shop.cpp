#include "Hotfix/Shop/GoldShopComponent.h"
#include "Hotfix/UI/UIComponent.h"
#include "Tests/Gallery/Samples.h"
#include "Tests/Support/Client.h"

using namespace Hotfix;

namespace {

// With the free gold taken, and the time until there is more.
const Sample goldShop{"UIGoldShop", [](Client& client) {
                          auto& shop = GoldShopComponent::Instance();
                          const int free = GoldShopComponent::Proto().init_shop.front();
                          if (shop.GetCanBuyCount(free) > 0) {
                              shop.SendBuyCoinRequest(free).Forget();
                              client.Shows("UIReward");
                              UIComponent::Instance().Hide("UIReward");
                          }
                          UIComponent::Instance().Show("UIGoldShop");
                      }};

}  // namespace
