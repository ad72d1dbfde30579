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
    static constexpr int FIRST_LEVEL_ID = 2001;  // the boss challenge opens with it
    static constexpr int SHOW_LEVEL_NUM = 4;     // in the window's strip
};

// One line of a boss level's idle rewards.
struct PartItemInfo {
    int tid = 0;
    std::int64_t count = 0;
    bool isBroken = false;  // whether it is earned: the part is broken, or the level passed
};

// The parts of bosses that were broken on one level. Both front limbs count as one, and both back limbs.
class BossChallengeData {
public:
    void UpdateData(int bossId, const std::vector<int>& parts);
    bool IsPartBroken(int bossId, int part) const;
    int GetBrokenPartCount(int bossId) const;

private:
    std::map<int, std::set<int>> bossPartDatas;
};

// The boss challenge: which levels are passed and what was broken there, and the passed level that earns
// rewards while the player does other things. A level counts as passed from its first entry on.
class BossChallengeComponent : public Component, public Singleton<BossChallengeComponent>, public IBaseLevel {
public:
    // Whether the server has told the progress.
    bool Inited() const { return inited; }
    // The one whose entry was made last.
    int LastPassLevel() const override { return lastPassLevel; }
    int NextLevel() const override { return Arithmetic::Add(lastPassLevel, 1); }
    bool IsPassLevel(int levelId) const override { return bossChallengeDatas.contains(levelId); }
    void AddPassLevel(int levelId);

    void UpdateOneBossData(int levelId, int bossId, const std::vector<int>& brokenParts);
    void UpdateBossChallengeData(int levelId, const Repeated<boss_part>& bossDatas);
    bool IsBossPartBroken(int levelId, int bossId, int part) const;
    int GetBrokenPartCount(int levelId, int bossId) const;
    bool IsAllPartBroken(int levelId, int bossId, const std::vector<int>& showParts) const;

    // Levels offered so far, chapter by chapter.
    const std::vector<int>& GetBossChallengeLevelList();

    int IdleLevel() const { return idleLevel; }  // 0: none
    int IdleTime() const { return idleTime; }    // since when it earns, in server seconds
    // Both raise "ChangeBossChallenge_IdleLevel": windows show from either how much there is to collect.
    void UpdateIdleData(int levelId);
    void UpdateIdleTime(int time);

    Engine::Task<> SendGetLevelDataRequest();

private:
    const BossChallengeData* Find(int levelId) const;

    bool inited = false;
    AsyncMutex mutex;  // several windows may request it at once
    int idleLevel = 0, idleTime = 0, lastPassLevel = 0;
    std::map<int, BossChallengeData> bossChallengeDatas;
    std::vector<int> bossChallengeList;
    std::size_t lastMapIndex = 0;  // the first chapter that isn't in the list yet
};

class BossChallengeHelper {
public:
    // The strip of levels around a selected one, which stands last where there are enough before it.
    static std::vector<int> GetShowList(int levelId);
    static bool IsHaveNewLevelUnLock();
    // The highest one that is open; 0: none.
    static int GetNewLevel();
    static bool IsSystemOpen();
    static bool IsIdleRewardFull();
    static Engine::Task<> SendGetBossChallengeInfoRequest();
    // Collects what the idle level has earned, shows it in "UILevelReward", and goes on earning on this one.
    static Engine::Task<> SendChangeIdleLevel(int levelId);
};

}  // namespace Hotfix
