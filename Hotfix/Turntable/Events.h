#pragma once

#include "Hotfix/Core/EventIdType.h"
#include "Hotfix/Proto/player.pb.h"

namespace Hotfix::EventIdType {

inline constexpr WindowEvent<> TURNTABLE_DRAW_UPDATEDATA{"TurntableDraw_UpdateData"};
// TurntableDefine::DRAW_TYPE_…, the slot (0 after ten spins), and the rewards
inline constexpr WindowEvent<int, int, std::vector<reward_info>> TURNTABLE_DRAW_RESULT{
    "Turntable_Draw_Result"};
inline constexpr WindowEvent<> TURNTABLE_DRAW_REFRESH{"Turntable_Draw_Refresh"};
inline constexpr WindowEvent<> TURNTABLE_DRAW_UPDATELOG{"TurntableDraw_UpdateLog"};

}  // namespace Hotfix::EventIdType
