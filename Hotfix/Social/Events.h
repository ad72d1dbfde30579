#pragma once

#include "Hotfix/Core/EventIdType.h"

namespace Hotfix {

namespace EventIdType {

inline constexpr WindowEvent<> UPDATE_MAIL{"UpdateMail"};
inline constexpr WindowEvent<int> MESSAGE_BOARD_UPDATE{"MessageBoardUpdate"};  // the channel
inline constexpr WindowEvent<> MESSAGE_BOARD_STATE{"MessageBoardState"};  // whether there is something new
inline constexpr Event<std::string> HERO_COMMENT_UPDATE_LIKE_STATE{"HeroCommentUpdateLikeState"};

}  // namespace EventIdType
}  // namespace Hotfix
