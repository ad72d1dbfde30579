/*
 * Tracks the highest passed level of the tower and derives from it the range of levels to show.
 * The request fills it from the server, and AddPassLevel keeps the maximum, so a late reply can't
 * lower the progress. Before any level is passed, the configured start level stands in.
 */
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
    // Wider than int, so that adding 10 or subtracting 5 can't overflow.
    const std::int64_t next = NextLevel();
    const std::int64_t first = std::max<std::int64_t>(
        next - below, ConstHelper::GetConst(ConstProtoDefine::LEVEL_TOWER_START_LEVEL));
    // In a tower from 1 to 100, level 3 gives 1 to 13 and level 95 gives 90 to 100.
    const std::int64_t last =
        std::min<std::int64_t>(next + above, ConstHelper::GetConst(ConstProtoDefine::LEVEL_TOWER_END_LEVEL));
    std::vector<int> levels;
    for (std::int64_t level = first; level <= last; ++level) levels.push_back(static_cast<int>(level));
    return levels;
}

Engine::Task<> TowerManagerComponent::SendGetLevelDataRequest() {
    // A second caller sends no request of its own: it returns when the first has finished.
    if (loading.IsLocked()) co_return co_await AsyncMutex::Unlocked(loading);
    const AsyncMutex::Guard guard(loading);
    const Ref<TowerManagerComponent> self = this;
    const get_level_tower_info_c2s request;
    const auto reply = co_await Ask<get_level_tower_info_s2c>(request);
    // The component may have been disposed during the wait, so this comes before any access to its
    // fields.
    if (!self || !reply) co_return;
    inited = true;
    AddPassLevel(reply->max_level());
    LevelManagerComponent::Instance().UpdateTickets(LevelDefine::LEVEL_TYPE_TOWER, *reply);
}

}  // namespace Hotfix
