#include "Hotfix/Adventure/TowerManagerComponent.h"

#include "Hotfix/Adventure/LevelDefine.h"
#include "Hotfix/Adventure/LevelManagerComponent.h"
#include "Hotfix/Config/ConstHelper.h"
#include "Hotfix/Net/Ask.h"
#include "Hotfix/Proto/levels.pb.h"

namespace Hotfix {

int TowerManagerComponent::NextLevel() const {
    return lastPassLevel != 0 ? lastPassLevel
                              : ConstHelper::GetConst(ConstProtoDefine::LEVEL_TOWER_START_LEVEL);
}

std::vector<int> TowerManagerComponent::GenerateTowerShowList() const {
    constexpr int below = 5, above = 10;
    const int first =
        std::max(NextLevel() - below, ConstHelper::GetConst(ConstProtoDefine::LEVEL_TOWER_START_LEVEL));
    const int last =
        std::min(NextLevel() + above, ConstHelper::GetConst(ConstProtoDefine::LEVEL_TOWER_END_LEVEL));
    std::vector<int> levels;
    for (int level = first; level <= last; ++level) levels.push_back(level);
    return levels;
}

Engine::Task<> TowerManagerComponent::SendGetLevelDataRequest() {
    const Ref<TowerManagerComponent> self = this;
    const get_level_tower_info_c2s request;
    const auto reply = co_await Ask<get_level_tower_info_s2c>(request);
    if (!self || !reply) co_return;
    inited = true;
    AddPassLevel(reply->max_level());
    LevelManagerComponent::Instance().UpdateTickets(LevelDefine::LEVEL_TYPE_TOWER, *reply);
}

}  // namespace Hotfix
