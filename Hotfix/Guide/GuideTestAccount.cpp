/*
 * Readies an account for a guide, depending on marks in its name, and answers whether the guide
 * may start. `Prepare` reads the name from the local preferences and looks for equipment in the
 * bag. If needed, it awaits `Equip`, which sends two requests in turn: one for the items and one
 * to wear them. The result depends on the "qz_" mark alone.
 */
#include "Hotfix/Guide/GuideTestAccount.h"

#include "Hotfix/Bag/ItemComponent.h"
#include "Hotfix/Bag/ItemData.h"
#include "Hotfix/Bag/ItemDefine.h"
#include "Hotfix/GM/GMDefine.h"
#include "Hotfix/Guide/GuideComponent.h"
#include "Hotfix/Heroes/RoleComponent.h"
#include "Hotfix/Net/Ask.h"
#include "Hotfix/Net/TimeHelper.h"
#include "Hotfix/Player/PlayerComponent.h"
#include "Hotfix/Player/PlayerPrefsHelper.h"
#include "Hotfix/Proto/gear.pb.h"
#include "Hotfix/Proto/session.pb.h"
#include "Model/Core/TimerComponent.h"

namespace Hotfix {
namespace {

Engine::Task<> Equip() {
    constexpr int sword = 1060120, plenty = 9'999'999;
    cheat_c2s cheat;
    cheat.set_cmd(GMDefine::ADD_ITEMS);
    for (const auto& [tid, count] : {std::pair(sword, 1), std::pair(CurrencyDefine::Diamond, plenty),
                                     std::pair(CurrencyDefine::Gold, plenty)}) {
        gm_kv& item = *cheat.add_kv();
        item.set_tid(tid);
        item.set_count(count);
    }
    co_await SendRequest(cheat, Lock::Screen);
    // Items are added by `tid` but worn by `Sid`, so the lists are read only after the answer and
    // this wait.
    co_await TimeHelper::Timer().WaitAsync(1);
    // The server may have refused it.
    const auto& equips = ItemComponent::Instance().EquipDatas().Values();
    const auto heroes = RoleComponent::Instance().GetRoleList();
    // `front()` needs an element, so an empty list ends this without the second request.
    if (equips.empty() || heroes.empty()) co_return;
    equip_up_c2s equip;
    equip.set_role_id(heroes.front()->Sid);
    equip.add_equip_ids(equips.front()->Sid);
    co_await SendRequest(equip, Lock::Screen);
}

}  // namespace

Engine::Task<bool> GuideTestAccount::Prepare(int guideState) {
    std::string account = PlayerPrefsHelper::GetString(PlayerPrefsDefine::ACCOUNT);
    // `std::tolower` is undefined for negative values, hence the unsigned parameter. "QZ_7"
    // becomes "qz_7", so the marks match in either case.
    std::ranges::transform(account, account.begin(),
                           [](unsigned char letter) { return std::tolower(letter); });
    const bool isUnarmed = ItemComponent::Instance().EquipDatas().Values().empty();
    // Accounts that own any equipment are left alone, so items aren't requested again at the next
    // branch guide.
    if (guideState == GuideComponent::GuideStateBranch && account.find("_zq") != account.npos && isUnarmed) {
        co_await Equip();
    }
    if (account.find("qz_") == account.npos) co_return true;
    if (account != PlayerComponent::Instance().PlayerInfoData->PlayerName()) PlayerHelper::SetName(account);
    co_return false;
}

}  // namespace Hotfix
