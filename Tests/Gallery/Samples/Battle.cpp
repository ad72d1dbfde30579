#include "Hotfix/Bag/ItemDefine.h"
#include "Hotfix/Proto/player.pb.h"
#include "Hotfix/UI/UIComponent.h"
#include "Tests/Gallery/Samples.h"
#include "Tests/Support/Client.h"

using namespace Hotfix;

namespace {

template <class... A>
void Open(const char* window, A... arguments) {
    UIComponent::Instance().Show(window, std::move(arguments)...);
}

std::vector<reward_info> Rewards() {
    std::vector<reward_info> rewards(3);
    const int tids[] = {CurrencyDefine::Gold, CurrencyDefine::RoleExp, CurrencyDefine::Diamond};
    for (std::size_t i = 0; i < rewards.size(); ++i) {
        rewards[i].set_tid(tids[i]);
        rewards[i].set_count(static_cast<int>(120 * (i + 1)));
    }
    return rewards;
}

const Sample samples[]{
    {"UIBattleStart", [](Client&) { Open("UIBattleStart", "Morgrath the Green"); }},
    {"UIBuffTips", [](Client&) { Open("UIBuffTips", 1); }},
    {"UIBattleVictory", [](Client&) { Open("UIBattleVictory", Rewards(), 1001, 1); }},
    {"UIBattleFail", [](Client&) { Open("UIBattleFail", 1001, 1); }},
};

}  // namespace
