/*
 * Connects the PvE maps to the rest of the game at registration. Battle results and node changes
 * are bound to their event handlers, and the windows get their styles. Jumps to the two PvE level
 * types are turned into OpenPveMap, which fetches the map before its window appears.
 */
#include "Hotfix/Core/Register.h"

#include "Hotfix/Access/UIJumpHelper.h"
#include "Hotfix/Adventure/Events.h"
#include "Hotfix/Adventure/LevelDefine.h"
#include "Hotfix/PveMap/Events.h"
#include "Hotfix/PveMap/MapBattles.h"
#include "Hotfix/PveMap/PveMapHelper.h"
#include "Hotfix/PveMap/Windows/UIPveBossInfoComponent.h"
#include "Hotfix/PveMap/Windows/UIPveMapBuffComponent.h"
#include "Hotfix/PveMap/Windows/UIPveMapMainComponent.h"

namespace Hotfix {

void RegisterPveMap(Framework::Registry& registry) {
    registry.Add<PveBattleResultEvent>(EventIdType::BATTLE_RESULT_HANDLE);
    registry.Add<PveMapEvent_nodeStateChange>(EventIdType::PVE_NODE_STATE_CHANGE);
    registry.Add<PveNodeEvent_triggered>(EventIdType::PVE_NODE_TRIGGERED);

    AddWindow<UIPveMapMainComponent>(
        registry,
        {.covers = Covers::World, .blackBg = false, .with = {"UIBottomBackBar", "UITopInformation"}});
    // One style for the four popups: they open with a bounce and close on a click beside them.
    constexpr auto popup = [] { return WindowStyle{.opens = Opens::WithBounce, .closesOnBlackClick = true}; };
    AddWindow<UIPveBossInfoComponent>(registry, popup());
    AddWindow<UIPveBossInfo6v6Component>(registry, popup());
    AddWindow<UIPveMapBuffComponent>(registry, popup());
    AddWindow<UIPveMapBuffRewardComponent>(registry, popup());

    const auto leadsTo = [&](int levelType, int mapType) {
        // The jump is keyed by level type, but OpenPveMap expects a map type, so each pair is
        // given explicitly below. mapType is captured by value because the jump runs long after
        // this lambda has returned.
        registry.Put(JumpTarget{
            .jump = {JumpIdDefine::LEVEL, levelType},
            .go = [mapType](const std::vector<int>&) { PveMapHelper::OpenPveMap(mapType).Forget(); }});
    };
    leadsTo(LevelDefine::LEVEL_TYPE_SINGLE_PVE, PveMapDefine::MAP_TYPE_SINGLE);
    leadsTo(LevelDefine::LEVEL_TYPE_MULT_PVE, PveMapDefine::MAP_TYPE_GROUP);
    RegisterMapBattles(registry);
}

}  // namespace Hotfix
