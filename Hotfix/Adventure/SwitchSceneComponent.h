#pragma once

#include "Engine/Async/Task.h"
#include "Hotfix/Core/SceneSingleton.h"

namespace Hotfix {

// Back to where battles of a level type are started, when it takes more than opening a window. The feature
// that owns the place registers it.
struct WayBack {
    int levelType;
    Engine::Task<> (*go)();
};

// Knows where the player goes on after a battle. Each battle leads back to the main level where his team
// walks; once that has loaded, the screen from which he went to battle opens above it, once.
class SwitchSceneComponent : public Component, public SceneSingleton<SwitchSceneComponent> {
public:
    using Action = std::function<Engine::Task<>()>;

    // `action` opens what the result window offered. It comes after a friends window, or in its place.
    void SetInfo(int levelType, Action action, bool isCover);
    // Whose boss the last battle with friends was against.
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
