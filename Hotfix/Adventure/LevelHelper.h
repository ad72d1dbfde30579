#pragma once

#include "Hotfix/Config/RowLists.h"
#include "Hotfix/Config/Rows/Levels.h"

namespace Hotfix {

// Looks up the properties of levels, and whether the player may enter them. For a level without a row, logs
// an error and returns empty values.
class LevelHelper {
public:
    static const LevelRow& GetLevelRow(int levelId, int levelType);
    static const std::vector<int>& GetBossBorn(int levelId, int levelType);
    static int GetLevelBattleId(int levelId, int levelType);
    static const std::string& GetLevelBattlePrefab(int levelId, int levelType);
    static int GetLevelBattleType(int levelId, int levelType);
    static std::string GetLevelName(int levelId, int levelType);
    static const std::string& GetLevelIcon(int levelId, int levelType);
    static int GetLevelPower(int levelId, int levelType);  // 0 for maps and friends' bosses
    static const std::vector<int>& GetLevelPassReward(int levelId, int levelType);
    static int GetLevelFinalBossId(int levelId, int levelType);

    // Return a music id, or 0: of the battle, of a scene, and of a main level's exploration scene.
    static int GetBattleBgmByLevel(int levelId, int levelType);
    static int GetBgmBySceneId(int sceneId);
    static int GetMainLevelBgm(int levelId);

    static const level_times_price* GetLevelTimesPrice(int levelType);
    static const level_play_mode* GetLevelPlayMode(int levelType);
    static std::string GetLevelTitleByType(int levelType);
    static std::string GetLevelDifficultyText(int difficultyId);
    static bool NeedStory(int levelType);

    // Return a level's enter conditions, and whether all of them are met.
    static const RowList& GetLevelConditions(int levelId, int levelType);
    static bool IsLevelUnlock(int levelId, int levelType);
    static bool IsLevelUnlock(const RowList& conditions, int passType);
    // Returns a line for each unmet condition.
    static std::string GetUnlockLevelMessage(int levelId, int levelType);
    // Returns the required player level, or 0.
    static int GetCanEnterLevel(int levelId, int levelType);
    // Returns the level that must be passed first. Throws std::logic_error if there is none.
    static int GetUnlockLevel(int levelId, int levelType);

    // Chapters of main levels, which the tables call maps.
    static const map_info* GetMapInfo(int id);
    static int GetMapFirstLevel(int mapId);
    static int GetMapFinalLevel(int mapId);
    static const std::vector<const map_info*>& GetAllMap();
    // Returns the last chapter that the player may enter.
    static int GetNewestMap();
    static int GetGetNewestRegion();
    static bool FirstLevelIsPassInMap(int mapId);
    static bool LastLevelIsPassInMap(int mapId);
    static bool IsMapUnlock(int mapId);
    // Returns true for the newest chapter. `mapPass` receives whether its last level has been passed.
    static bool CanInMap(int mapId, bool& mapPass);
};

}  // namespace Hotfix
