#pragma once

namespace Hotfix {

// What a request to the game server blocks until the reply arrives.
enum class Lock {
    // The player has asked for it, and is told of each refusal. Meanwhile, other such requests of its type are
    // rejected.
    Screen,
    // The client asks by itself. If requests of a type are refused again and again, the player is told once.
    // If there is no reply for half a minute, the request has failed.
    Nothing
};

}  // namespace Hotfix
