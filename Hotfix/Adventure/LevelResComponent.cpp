/*
 * Lists the resource levels straight from their config tables and asks the server for their entry
 * tickets. Each resource type has its own pair of messages with the same fields, so
 * SendGetResDataRequest chooses the pair and LoadTickets does the work. The tickets end up in
 * LevelManagerComponent; nothing is kept here.
 */
#include "Hotfix/Adventure/LevelResComponent.h"

#include "Hotfix/Adventure/LevelDefine.h"
#include "Hotfix/Adventure/LevelManagerComponent.h"
#include "Hotfix/Config/ConfigComponent.h"
#include "Hotfix/Config/Rows/Levels.h"
#include "Hotfix/Net/Ask.h"
#include "Hotfix/Proto/levels.pb.h"

namespace Hotfix {
namespace {

template <class Row>
std::vector<int> AllLevels() {
    std::vector<int> levels;
    // Copies just the ids, without looking at unlock conditions. An empty table gives an empty
    // list.
    for (const Row* row : ConfigComponent::GetAll<Row>()) levels.push_back(row->Id);
    return levels;
}

template <class Request, class Reply>
Engine::Task<> LoadTickets(int levelType, Lock lock) {
    const Request request;
    const auto reply = co_await Ask<Reply>(request, lock);
    // Looked up after the wait, because the manager may have been disposed in the meantime.
    // Without a reply, the known tickets stay as they were.
    auto* levels = LevelManagerComponent::InstanceOrNone();
    if (levels && reply) levels->UpdateTickets(levelType, *reply);
}

}  // namespace

std::vector<int> LevelResComponent::GenerateGoldLevelShowList() const {
    return AllLevels<resource_level_coin_proto>();
}
std::vector<int> LevelResComponent::GenerateExpLevelShowList() const {
    return AllLevels<resource_level_role_exp_proto>();
}
std::vector<int> LevelResComponent::GenerateFragmentLevelShowList() const {
    return AllLevels<resource_level_role_chip_proto>();
}

Engine::Task<> LevelResComponent::SendGetResDataRequest(int levelType, Lock lock) {
    switch (levelType) {
        case LevelDefine::LEVEL_TYPE_RES_GOLD:
            // Awaited, so a caller that awaits this method finds the tickets updated, unless the
            // reply failed.
            co_await LoadTickets<get_level_res_coin_info_c2s, get_level_res_coin_info_s2c>(levelType, lock);
            break;
        case LevelDefine::LEVEL_TYPE_RES_EXP:
            co_await LoadTickets<get_level_res_role_exp_info_c2s, get_level_res_role_exp_info_s2c>(levelType,
                                                                                                   lock);
            break;
        case LevelDefine::LEVEL_TYPE_RES_FRAGMENT:
            co_await LoadTickets<get_level_res_role_chip_info_c2s, get_level_res_role_chip_info_s2c>(
                levelType, lock);
            break;
    }
}

}  // namespace Hotfix
