#pragma once

#include "Hotfix/Core/EventIdType.h"

namespace Hotfix {

namespace EventIdType {

inline constexpr WindowEvent<int> TASK_UPDATE_DATA{"task_update_data"};  // task type
inline constexpr WindowEvent<> UPDATE_DAILY_MISSION_LIST{"UpdateDailyMissionList"};
inline constexpr WindowEvent<> UPDATE_DAILY_MISSION{"UpdateDailyMission"};
// Raised after a claim, and when the server pushes one.
inline constexpr WindowEvent<> ACHIEVEMENT_UPDATE_MISSION_REWARD{"achievement_update_mission_reward"};
inline constexpr WindowEvent<> ACHIEVEMENT_UPDATE_REWARD{"achievement_update_reward"};
// The season pass: new data, a new score, a claimed mission, a claimed level
inline constexpr WindowEvent<> AP_DATA_UPDATE{"Ap_Data_Update"};
inline constexpr WindowEvent<> Ap_Score_Change{"Ap_Score_Change"};
inline constexpr WindowEvent<> Ap_Mission_Update{"Ap_Mission_Update"};
inline constexpr WindowEvent<> Ap_Score_Reward_Collect{"Ap_Score_Reward_Collect"};

}  // namespace EventIdType
}  // namespace Hotfix
