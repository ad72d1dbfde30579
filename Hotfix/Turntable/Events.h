#pragma once

#include "Hotfix/Core/EventIdType.h"
#include "Hotfix/Proto/common.pb.h"

namespace Hotfix {

class TurntableLogData;

namespace EventIdType {

inline constexpr Event<> TURNTABLE_DRAW_UPDATEDATA{"TurntableDraw_UpdateData"};
inline constexpr Event<int, int, std::vector<reward_info>> TURNTABLE_DRAW_RESULT{"Turntable_Draw_Result"};
inline constexpr Event<> TURNTABLE_DRAW_REFRESH{"Turntable_Draw_Refresh"};
inline constexpr Event<std::vector<TurntableLogData*>> TURNTABLE_DRAW_UPDATELOG{"TurntableDraw_UpdateLog"};

}  // namespace EventIdType
}  // namespace Hotfix
