#pragma once

#include "Engine/Async/Task.h"
#include "Hotfix/Core/SceneSingleton.h"
#include "Hotfix/Proto/Repeated.h"
#include "Hotfix/Proto/idle.pb.h"

namespace Hotfix {

struct TeamMemberData;

// The main level on which rewards gather while the player is away, since when, and who stands there. The
// server counts the rewards. A new start time raises "IdleRefresh".
class IdleManagerComponent : public Component, public SceneSingleton<IdleManagerComponent> {
public:
    int GetIdleLevel() const { return levelId; }
    bool IsInIdle() const { return levelId != 0; }
    int GetIdleTime() const { return startTime; }  // in server seconds
    // How long the player has to wait before he may collect.
    static int IdleRewardAddSecond();

    void RefreshIdleLevel(int newLevelId) { levelId = newLevelId; }
    void RefreshTime(int time);
    void RefreshIdleInfo(int newLevelId, int time);

    const std::vector<hang_member>& HangMembers() const { return hangMembers; }
    // An empty team changes nothing.
    void RefreshIdleTeam(std::vector<hang_member> members);
    // For the scene in which they walk. They are described by their rows, not by the player's heroes.
    std::vector<TeamMemberData> GetAllTeamMembers() const;

    Engine::Task<> SendGetHangInfoRequest();

private:
    int levelId = 0, startTime = 0;
    std::vector<hang_member> hangMembers;
};

class IdleHelper {
public:
    // How full the box of rewards looks, by the states of LevelDefine, and after how many seconds.
    static int GetIdleRewardState(std::int64_t& deltaTime);

    // Collects what has gathered, and shows it in "UILevelReward". That window runs `showAction` when it
    // opens and `callback`, with the state and the rewards, when it closes. False when the server refused.
    using Collected = std::function<void(int state, const std::vector<reward_info>& rewards)>;
    static Engine::Task<bool> SendGetRewardRequest(Collected callback, int state,
                                                   std::function<void()> showAction);
};

}  // namespace Hotfix
