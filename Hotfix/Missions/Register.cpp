/*
 * Connects the mission features to the framework when RegisterMissions runs: handlers for server
 * messages, red dots and windows. Each dot comes with a predicate and the events after which it
 * must be checked again. The windows are entered with their options, and the bars that belong to a
 * window are given by name.
 */
#include "Hotfix/Core/Register.h"
#include "Hotfix/Core/DaysComponent.h"
#include "Hotfix/Missions/AchievementComponent.h"
#include "Hotfix/Missions/AdventureLicenseComponent.h"
#include "Hotfix/Missions/Events.h"
#include "Hotfix/Missions/TaskDataComponent.h"
#include "Hotfix/Missions/Windows/UIAchievementComponent.h"
#include "Hotfix/Missions/Windows/UIAchievementRewardComponent.h"
#include "Hotfix/Missions/Windows/UIAdventureLicenseComponent.h"
#include "Hotfix/Missions/Windows/UIDailyMissionComponent.h"
#include "Hotfix/Proto/missions.pb.h"
#include "Hotfix/Proto/season.pb.h"
#include "Hotfix/Widgets/RedDotDataManager.h"

namespace Hotfix {

void RegisterMissions(Framework::Registry& registry) {
    // TaskDataComponent also refreshes these dots when the counters change.
    registry.Add<TaskDataMsgHandle>();
    // The missions expire at the end of the day, so DAY_ENDED is listed: the predicate then loads
    // the new ones before it answers.
    registry.Put(RedDotEntry{
        RedDotDefine::TYPE_DAILY_TASK,
        [] { return DailyMissionComponent::Instance().HasRewardMission(); },
        {EventIdType::UPDATE_DAILY_MISSION_LIST, EventIdType::UPDATE_DAILY_MISSION, EventIdType::DAY_ENDED}});

    registry.Add<AchievementRewardMsgHandle>();
    // Achievement points are a currency, so a new balance can put a tier within reach without any
    // claim.
    registry.Put(RedDotEntry{RedDotDefine::TYPE_ACHIEVEMENT,
                             [] { return AchievementComponent::Instance().IsHaveAchievementRedDot(); },
                             {EventIdType::ACHIEVEMENT_UPDATE_MISSION_REWARD,
                              EventIdType::ACHIEVEMENT_UPDATE_REWARD, EventIdType::CURRENCY_DATA_CHANGE}});

    registry.Add<AdventureLicenseMsgHandle>();
    // Claims are listed as well as new scores, because taking the last reward must put the dot
    // out.
    registry.Put(RedDotEntry{RedDotDefine::TYPE_AP,
                             [] { return AdventureLicenseComponent::Instance().IsShowRedOnApEntrance(); },
                             {EventIdType::NEW_SYSTEM_OPEN, EventIdType::DAY_ENDED,
                              EventIdType::AP_DATA_UPDATE, EventIdType::Ap_Score_Change,
                              EventIdType::Ap_Mission_Update, EventIdType::Ap_Score_Reward_Collect}});

    AddWindow<UIAchievementComponent>(registry,
                                      {.covers = Covers::World,
                                       .blackBg = false,
                                       .asyncSteps = 3,
                                       .with = {"UIBlurBg", "UIBottomBackBar", "UITopInformation"}});
    AddWindow<UIAchievementRewardComponent>(registry, {.closesOnBlackClick = true, .asyncSteps = 1});
    AddWindow<UIAdventureLicenseComponent>(
        registry, {.covers = Covers::World,
                   .blackBg = false,
                   .asyncSteps = 3,
                   .with = {"UIBlurBg", "UIApBottomBtnGroup", "UIBottomBackBar", "UITopInformation"}});
    // The license window names this one in its `.with` list, so it needs an entry of its own.
    AddWindow<UIApBottomBtnGroupComponent>(registry, {.blackBg = false});
    AddWindow<UIDailyMissionComponent>(
        registry, {.opens = Opens::WithBounce, .closesOnBlackClick = true, .asyncSteps = 2});
}

}  // namespace Hotfix
