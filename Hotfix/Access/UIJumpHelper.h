#pragma once

#include "Hotfix/Access/UISystemHelper.h"
#include "Hotfix/Core/EventIdType.h"

namespace Hotfix {

namespace EventIdType {

// A link leads the player away: the handler runs this as soon as he may leave where he is.
inline constexpr Event<std::function<void()>> LEAVE_FOR_JUMP{"LeaveForJump"};

}  // namespace EventIdType

// Rows of `jump_proto` that the code knows.
struct JumpIdDefine {
    static constexpr int PRODUCT_VIEW = 3;
    static constexpr int IDLE_DROP = 4;
    static constexpr int CURRENT_LEVEL = 5;
    static constexpr int LEVEL = 6;  // then the level type and the level
    static constexpr int SHOP_VIEW = 8;
    static constexpr int FRIEND = 14;
};

// A place that a jump leads to and that takes more than opening a window. The feature that owns the place
// registers it, by what the jump begins with, or by the window that its row names:
//
//     registry.Put(JumpTarget{.jump = {JumpIdDefine::LEVEL, LevelDefine::LEVEL_TYPE_TOWER}, .go = …});
//     registry.Put(JumpTarget{.window = "UIShopView", .go = …});
struct JumpTarget {
    std::vector<int> jump;
    std::string window;
    std::function<void(const std::vector<int>& jumpArgs)> go;
};

// What keeps players from places of one kind, and what these are called. Without one a place is open when its system
// is, and has that one's name.
struct JumpGate {
    int jump;
    std::function<bool(const std::vector<int>& jumpArgs, WhenLocked whenLocked)> isOpen;
    std::function<std::string(const std::vector<int>& jumpArgs)> name;
};

// Go-to links: tables give them to items, missions and buttons as [jump, argument, …].
class UIJumpHelper {
public:
    // Whether the feature, or the level, is open to the player.
    static bool CanJump(const std::vector<int>& jumpArgs, WhenLocked whenLocked = WhenLocked::Silent);
    // False when the player can't go there; he is told why. A battle ends first.
    static bool Jump(const std::vector<int>& jumpArgs);
    // Back to where the player has been: neither asks nor ends a battle.
    static void GoTo(const std::vector<int>& jumpArgs);
    // What the player reads on the way there; empty where there is nothing to say.
    static std::string GetJumpName(const std::vector<int>& jumpArgs);
};

}  // namespace Hotfix
