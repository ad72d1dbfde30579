#pragma once

#include "Hotfix/Access/UISystemHelper.h"
#include "Hotfix/Core/EventIdType.h"

namespace Hotfix {

namespace EventIdType {

// Raised when the player follows a link. The handler calls the function once he has left a running battle.
inline constexpr Event<std::function<void()>> LEAVE_FOR_JUMP{"LeaveForJump"};

}  // namespace EventIdType

// Ids of `jump_proto` that the code uses.
struct JumpIdDefine {
    static constexpr int PRODUCT_VIEW = 3;
    static constexpr int IDLE_DROP = 4;
    static constexpr int CURRENT_LEVEL = 5;
    static constexpr int LEVEL = 6;  // then the level type and the level
    static constexpr int SHOP_VIEW = 8;
    static constexpr int FRIEND = 14;
};

// The target of a link, if it takes more than opening a window. Features register their targets, by the first
// numbers of the link, or by the window that its row names:
//
//     registry.Put(JumpTarget{.jump = {JumpIdDefine::LEVEL, LevelDefine::LEVEL_TYPE_TOWER}, .go = …});
//     registry.Put(JumpTarget{.window = "UIShopView", .go = …});
struct JumpTarget {
    std::vector<int> jump;
    std::string window;
    std::function<void(const std::vector<int>& jumpArgs)> go;
};

// Decides whether links with this id are open to the player, and gives them a label. Without a gate, a link
// is open if its system is, and has the system's name.
struct JumpGate {
    int jump;
    std::function<bool(const std::vector<int>& jumpArgs, WhenLocked whenLocked)> isOpen;
    std::function<std::string(const std::vector<int>& jumpArgs)> name;
};

// Follows links, which tables define for items, missions and buttons as [jump id, argument, …].
class UIJumpHelper {
public:
    // Returns true if the feature or level is open to the player.
    static bool CanJump(const std::vector<int>& jumpArgs, WhenLocked whenLocked = WhenLocked::Silent);
    // Returns false if the target is locked, after telling the player why. Leaves a running battle first.
    static bool Jump(const std::vector<int>& jumpArgs);
    // Opens the target without checking whether it is open, and without leaving a battle.
    static void GoTo(const std::vector<int>& jumpArgs);
    // Returns the label of a link, which may be empty.
    static std::string GetJumpName(const std::vector<int>& jumpArgs);
};

}  // namespace Hotfix
