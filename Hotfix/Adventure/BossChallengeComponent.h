#pragma once

#include <set>

#include "Engine/Async/Task.h"
#include "Hotfix/Adventure/IBaseLevel.h"
#include "Hotfix/Core/Arithmetic.h"
#include "Hotfix/Core/LogicLayer.h"
#include "Hotfix/Net/AsyncMutex.h"
#include "Hotfix/Proto/Repeated.h"

namespace Hotfix {

class boss_part;

struct BossChallengeDefine {
    static constexpr int FIRST_LEVEL_ID = 2001;  // the boss challenge opens when this level does
    static constexpr int SHOW_LEVEL_NUM = 4;     // in the window's row of levels
};

// One item among the idle rewards of a boss level.
struct PartItemInfo {
    int tid = 0;
    std::int64_t count = 0;
    bool isBroken = false;  // earned: the part is broken, or the level is passed
};

// The parts that were broken in one level. Both front limbs count as one part, and both back limbs.
class BossChallengeData {
public:
    void UpdateData(int bossId, const std::vector<int>& parts);
    bool IsPartBroken(int bossId, int part) const;
    int GetBrokenPartCount(int bossId) const;

private:
    std::map<int, std::set<int>> bossPartDatas;
};

// The progress in the boss challenge: the passed levels with their broken parts, and the passed level that
// earns idle rewards. A level counts as passed as soon as it has a record.
class BossChallengeComponent : public Component, public Singleton<BossChallengeComponent>, public IBaseLevel {
public:
    // Returns true once the server has sent the progress.
    bool Inited() const { return inited; }
    // Returns the level whose record was created last.
    int LastPassLevel() const override { return lastPassLevel; }
    int NextLevel() const override { return Arithmetic::Add(lastPassLevel, 1); }
    bool IsPassLevel(int levelId) const override { return bossChallengeDatas.contains(levelId); }
    void AddPassLevel(int levelId);

    void UpdateOneBossData(int levelId, int bossId, const std::vector<int>& brokenParts);
    void UpdateBossChallengeData(int levelId, const Repeated<boss_part>& bossDatas);
    bool IsBossPartBroken(int levelId, int bossId, int part) const;
    int GetBrokenPartCount(int levelId, int bossId) const;
    bool IsAllPartBroken(int levelId, int bossId, const std::vector<int>& showParts) const;

    // Returns the levels of all open chapters, in order.
    const std::vector<int>& GetBossChallengeLevelList();

    int IdleLevel() const { return idleLevel; }  // 0: none
    int IdleTime() const { return idleTime; }    // when it began to earn, in server seconds
    // Both raise "ChangeBossChallenge_IdleLevel": the reward in the windows depends on level and time.
    void UpdateIdleData(int levelId);
    void UpdateIdleTime(int time);

    Engine::Task<> SendGetLevelDataRequest();

private:
    const BossChallengeData* Find(int levelId) const;

    bool inited = false;
    AsyncMutex mutex;  // several windows may request the progress at the same time
    int idleLevel = 0, idleTime = 0, lastPassLevel = 0;
    std::map<int, BossChallengeData> bossChallengeDatas;
    std::vector<int> bossChallengeList;
    std::size_t lastMapIndex = 0;  // the first chapter that isn't in the list yet
};

class BossChallengeHelper {
public:
    // Returns the SHOW_LEVEL_NUM levels that end with `levelId`, or the first ones if it comes earlier.
    static std::vector<int> GetShowList(int levelId);
    static bool IsHaveNewLevelUnLock();
    // Returns the highest open level, or 0.
    static int GetNewLevel();
    static bool IsSystemOpen();
    // Returns false until the idle level has earned something. Collecting earlier would only restart its time.
    static bool HasIdleReward();
    static bool IsIdleRewardFull();
    // Returns false if the server refuses.
    static Engine::Task<bool> SendGetBossChallengeInfoRequest();
    // Collects the idle rewards, shows them in "UILevelReward", and makes this level the idle level.
    static Engine::Task<> SendChangeIdleLevel(int levelId);
};

}  // namespace Hotfix
