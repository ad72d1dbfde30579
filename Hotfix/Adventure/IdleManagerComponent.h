#pragma once

#include "Engine/Async/Task.h"
#include "Hotfix/Core/SceneSingleton.h"
#include "Hotfix/Proto/Repeated.h"
#include "Hotfix/Proto/idle.pb.h"

namespace Hotfix {

struct TeamMemberData;

// The main level that earns idle rewards, since when, and the heroes who are there. The server calculates the
// rewards. A new start time raises "IdleRefresh".
class IdleManagerComponent : public Component, public SceneSingleton<IdleManagerComponent> {
public:
    int GetIdleLevel() const { return levelId; }
    bool IsInIdle() const { return levelId != 0; }
    int GetIdleTime() const { return startTime; }  // in server seconds
    // Returns the interval at which rewards are added, in seconds. The first can be collected after it.
    static int IdleRewardAddSecond();

    void RefreshIdleLevel(int newLevelId) { levelId = newLevelId; }
    void RefreshTime(int time);
    void RefreshIdleInfo(int newLevelId, int time);

    const std::vector<hang_member>& HangMembers() const { return hangMembers; }
    // An empty team changes nothing.
    void RefreshIdleTeam(std::vector<hang_member> members);
    // Returns the heroes for the exploration scene, built from table rows: they have no `Sid`.
    std::vector<TeamMemberData> GetAllTeamMembers() const;

    // Returns false if the server refuses.
    Engine::Task<bool> SendGetHangInfoRequest();

private:
    int levelId = 0, startTime = 0;
    std::vector<hang_member> hangMembers;
};

class IdleHelper {
public:
    // Returns how full the reward box looks (LevelDefine), and in `deltaTime` for how long it has filled.
    static int GetIdleRewardState(std::int64_t& deltaTime);

    // Collects the rewards and shows them in "UILevelReward", which calls `showAction` when it opens and
    // `callback` when it closes. Returns false if the server has refused.
    using Collected = std::function<void(int state, const std::vector<reward_info>& rewards)>;
    static Engine::Task<bool> SendGetRewardRequest(Collected callback, int state,
                                                   std::function<void()> showAction);
};

}  // namespace Hotfix
