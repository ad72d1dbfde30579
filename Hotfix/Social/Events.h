#pragma once

#include "Hotfix/Core/EventIdType.h"

namespace Hotfix {

namespace EventIdType {

inline constexpr WindowEvent<> UPDATE_MAIL{"UpdateMail"};
inline constexpr WindowEvent<int> MESSAGE_BOARD_UPDATE{"MessageBoardUpdate"};  // the channel
inline constexpr WindowEvent<> UPDATE_FRIENDS{"UpdateFriends"};                // or recommended players
inline constexpr WindowEvent<> UPDATE_FRIEND_REQUESTS{"UpdateFriendRequests"};
inline constexpr WindowEvent<> UPDATE_FRIEND_ENERGY{"UpdateFriendEnergy"};
inline constexpr WindowEvent<> UPDATE_FRIEND_BOSS{"UpdateFriendBoss"};    // the player's boss or last search
inline constexpr WindowEvent<> MESSAGE_BOARD_STATE{"MessageBoardState"};  // new messages, or none any more

}  // namespace EventIdType
}  // namespace Hotfix
