#pragma once

#include "Hotfix/Core/EventIdType.h"

namespace Hotfix {

namespace EventIdType {

inline constexpr Event<int> TASK_UPDATE_DATA{"task_update_data"};
inline constexpr Event<> ACHIEVEMENT_UPDATE_POINTS{"achievement_update_points"};
inline constexpr Event<int> ACHIEVEMENT_UPDATE_REWARD{"achievement_update_reward"};
inline constexpr Event<int> ACHIEVEMENT_UPDATE_MISSION_REWARD{"achievement_update_mission_reward"};
inline constexpr Event<> AP_DATA_UPDATE{"Ap_Data_Update"};
inline constexpr Event<bool, int> Ap_Score_Change{"Ap_Score_Change"};
inline constexpr Event<int> Ap_Mission_Update{"Ap_Mission_Update"};
inline constexpr Event<int> Ap_Score_Reward_Collect{"Ap_Score_Reward_Collect"};
inline constexpr WindowEvent<> UPDATE_DAILY_MISSION_LIST{"UpdateDailyMissionList"};
inline constexpr WindowEvent<> UPDATE_DAILY_MISSION{"UpdateDailyMission"};

}  // namespace EventIdType
}  // namespace Hotfix
