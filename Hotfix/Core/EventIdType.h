#pragma once

#include "Hotfix/Core/LogicLayer.h"

// Events that several features share, with the types of their arguments. Each feature's own events are in its
// Events.h. EventSystem::Run raises an `Event` for registered handlers; UIEventComponent::Invoke raises a
// `WindowEvent` for windows (Listen).
namespace Engine {
class SpriteAtlas;
}
namespace Hotfix {

class BaseData;

namespace EventIdType {

// Start, connection and windows
inline constexpr Event<> InitSceneStart{"InitSceneStart"};
inline constexpr Event<> InitSceneFinish{"InitSceneFinish"};
inline constexpr Event<> AUTO_LOGIN_FINISH{"auto_login_finish"};
inline constexpr Event<bool> LockScreen{"LockScreen"};
inline constexpr Event<> ON_RECONNECTED{"OnReconnected"};
inline constexpr Event<std::string> ShowSystemTips{"ShowSystemTips"};  // the tip
inline constexpr Event<int> PlaySound{"PlaySound"};                    // sound id
inline constexpr Event<Engine::SpriteAtlas*> ATLAS_LOADED{"atlas_loaded"};
inline constexpr Event<> CHECK_UI_WAITING_QUEUE{"CheckUIWaitingQueue"};
inline constexpr Event<std::string> UI_SHOW{"UIShowEvent"};               // window name
inline constexpr Event<std::string> UI_ASYNCLOAD{"UIAsyncload"};          // window name
inline constexpr Event<std::string> UI_HIDE{"UIHideEvent"};               // window name
inline constexpr Event<std::string> UI_SHOW_ANIM_OVER{"UIShowAnimOver"};  // window name
// Whether the bars around the lobby are visible. They are hidden while the player drags it.
inline constexpr WindowEvent<bool> ContDelegateDragRefreshUiShow{"ContDelegateDragRefreshUiShow"};
inline constexpr WindowEvent<int, bool> RED_DOT_CACHE_DATA_CHANGE{"RedDot_CacheData_Change"};

// Player, items and heroes
inline constexpr Event<int, std::string, int, std::int64_t> NumbericChange{"NumbericChange"};
inline constexpr Event<BaseData*, int, std::int64_t> BaseDataChange{"BaseDataChange"};
inline constexpr Event<std::int64_t, std::int64_t> PLAYER_LEVEL_CHANGE{"PLAYER_LEVEL_CHANGE"};
inline constexpr Event<std::vector<int>> NEW_SYSTEM_OPEN{"new_sys_open"};
inline constexpr Event<int> ITEM_DATA_ADD{"ItemDataAdd"};
inline constexpr Event<std::string> UPDATE_ROLE_GRADE{"UpdateRoleGrade"};
inline constexpr Event<std::string> UPDATE_ROLE_SKILL{"UpdateRoleSkill"};
inline constexpr Event<std::string> UPDATE_ROLE_ATTR_BY_EQUIP{"UpdateRoleAttrByEquip"};
inline constexpr WindowEvent<> UPDATE_PLAYER_NAME{"UpdatePlayerName"};
inline constexpr WindowEvent<> UPDATE_PLAYER_HEAD{"UpdatePlayerHead"};
inline constexpr WindowEvent<> UPDATE_PLAYER_INFO{"UpdatePlayerInfo"};
inline constexpr WindowEvent<int, std::int64_t> PLAYER_ATTR_CHANGE{"PLAYER_ATTR_CHANGE"};
inline constexpr WindowEvent<> VIP_REWARD{"vip_reward"};
inline constexpr WindowEvent<> UPDATE_ROLE{"UpdateRole"};
inline constexpr WindowEvent<> UPDATE_ROLE_LEVEL{"UpdateRoleLevel"};
inline constexpr WindowEvent<> UPDATE_ROLE_STAR{"UpdateRoleStar"};
inline constexpr WindowEvent<> ROLE_SIMULATE_LEVEL_UP{"Role_Simulate_LevelUp"};
inline constexpr WindowEvent<> ROLE_EQUIP_CHANGE{"role_equip_change"};
inline constexpr WindowEvent<int, std::int64_t> CURRENCY_DATA_CHANGE{"CurrencyDataChange"};
inline constexpr WindowEvent<> ITEM_DATA_CHANGE{"ItemDataChange"};
inline constexpr WindowEvent<> BAG_ITEM_CHANGE{"bagItemChange"};
inline constexpr WindowEvent<> CHIP_DATA_CHANGE{"ChipDataChange"};
inline constexpr WindowEvent<> EQUIP_DATA_CHANGE{"EquipDataChange"};
inline constexpr WindowEvent<> ARTIFACT_DATA_CHANGE{"ArtifactDataChange"};
inline constexpr WindowEvent<> SUMMONER_DATA_CHANGE{"Summonerdatachange"};

// Player actions that the guide waits for
inline constexpr Event<std::vector<std::string>> GUIDE_PASS{"GuidePassEvent"};

}  // namespace EventIdType
}  // namespace Hotfix
