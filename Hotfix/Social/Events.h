#pragma once

#include "Hotfix/Core/EventIdType.h"

namespace Hotfix {

namespace EventIdType {

inline constexpr WindowEvent<> UPDATE_MAIL{"UpdateMail"};
inline constexpr Event<std::string> HERO_COMMENT_UPDATE_LIKE_STATE{"HeroCommentUpdateLikeState"};

}  // namespace EventIdType
}  // namespace Hotfix
