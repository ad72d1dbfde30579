#pragma once

#include "Engine/Async/Task.h"
#include "Hotfix/Core/SceneSingleton.h"

namespace Hotfix {

// Returns to where battles of a level type are started. Registered by features for which that takes more than
// opening a window.
struct WayBack {
    int levelType;
    Engine::Task<> (*go)();
};

// Decides what opens after a battle. The player always returns to the exploration scene; once that has
// loaded, DoFollowOn reopens the window from which the battle was started.
class SwitchSceneComponent : public Component, public SceneSingleton<SwitchSceneComponent> {
public:
    using Action = std::function<Engine::Task<>()>;

    // `action` opens what the result window offered. With `isCover`, it replaces the level type's WayBack.
    void SetInfo(int levelType, Action action, bool isCover);
    // Whether the last friends' boss was the player's own.
    void SetFriendBossCache(bool isOwn) { friendBossIsOwn = isOwn; }
    bool IsFriendBossOwn() const { return friendBossIsOwn; }
    Engine::Task<> DoFollowOn();

private:
    bool onceFlag = false;
    int levelTypeCache = 0;
    Action actionCache;
    bool actionCover = false;
    bool friendBossIsOwn = false;
};

class FollowOn : public AEvent<> {
    void Run() override;
};

}  // namespace Hotfix
