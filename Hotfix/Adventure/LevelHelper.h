#pragma once

#include "Hotfix/Config/RowLists.h"
#include "Hotfix/Config/Rows/Levels.h"

namespace Hotfix {

// Answers every question about a level from its row, and whether the player may enter it. A level without a
// row answers with nothing, and a line in the log.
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

    // Music, 0 for none: of the battle, of a scene, and of the walk through a main level.
    static int GetBattleBgmByLevel(int levelId, int levelType);
    static int GetBgmBySceneId(int sceneId);
    static int GetMainLevelBgm(int levelId);

    static const level_times_price* GetLevelTimesPrice(int levelType);
    static const level_play_mode* GetLevelPlayMode(int levelType);
    static std::string GetLevelTitleByType(int levelType);
    static std::string GetLevelDifficultyText(int difficultyId);
    static bool NeedStory(int levelType);

    // What a level asks for, and whether it holds.
    static const RowList& GetLevelConditions(int levelId, int levelType);
    static bool IsLevelUnlock(int levelId, int levelType);
    static bool IsLevelUnlock(const RowList& conditions, int passType);
    // A line for each condition that doesn't hold.
    static std::string GetUnlockLevelMessage(int levelId, int levelType);
    // The player level that it asks for, 0 when any will do.
    static int GetCanEnterLevel(int levelId, int levelType);
    // The level that must be passed first. Throws when there is none.
    static int GetUnlockLevel(int levelId, int levelType);

    // Chapters of main levels, which the tables call maps.
    static const map_info* GetMapInfo(int id);
    static int GetMapFirstLevel(int mapId);
    static int GetMapFinalLevel(int mapId);
    static const std::vector<const map_info*>& GetAllMap();
    // The last one that the player may enter.
    static int GetNewestMap();
    static int GetGetNewestRegion();
    static bool FirstLevelIsPassInMap(int mapId);
    static bool LastLevelIsPassInMap(int mapId);
    static bool IsMapUnlock(int mapId);
    // Whether the player's next levels are in it; says also whether it is done.
    static bool CanInMap(int mapId, bool& mapPass);
};

}  // namespace Hotfix
