/*
 * Turns a level id and a level type into a row of the matching config table, and answers questions
 * about the level from that row. GetLevelRow reads the types whose own tables have no enter
 * conditions and leaves the rest to OpenedLevel, which also serves conditions and power. Unlock
 * checks put a row's conditions through Holds, which compares them with the player's level or
 * progress. The chapter methods reuse these checks on a chapter's first and last main level.
 * Nothing is stored here, so the answers follow the tables and the player's progress at the time
 * of the call.
 */
#include "Hotfix/Adventure/LevelHelper.h"

#include "Hotfix/Adventure/LevelDefine.h"
#include "Hotfix/Adventure/LevelManagerComponent.h"
#include "Hotfix/Adventure/MainLevelComponent.h"
#include "Hotfix/Config/ConfigComponent.h"
#include "Hotfix/Config/LanguageHelper.h"
#include "Hotfix/Config/Rows/Social.h"
#include "Hotfix/Player/PlayerComponent.h"

namespace Hotfix {
namespace {

template <class Row>
const Row& Get(int id) {
    return ConfigComponent::GetOrEmpty<Row>(id);
}

// Levels of maps and friends' bosses have no conditions of their own: those of the main level with the same
// id count, if there is one.
const OpenedLevelRow& StandIn(int levelId) {
    // Static, because a reference to it is returned. Its condition list is empty, so a level
    // without a counterpart among the main levels counts as unlocked.
    static const base_level_proto none{};
    const auto* const row = ConfigComponent::Get<base_level_proto>(levelId);
    return row ? *row : none;
}

// Returns the row with a level's enter conditions.
const OpenedLevelRow& OpenedLevel(int levelId, int levelType) {
    switch (levelType) {
        case LevelDefine::LEVEL_TYPE_BOSS_CHALLENGE:
            return Get<boss_level_proto>(levelId);
        case LevelDefine::LEVEL_TYPE_TOWER:
            return Get<tower_level_proto>(levelId);
        case LevelDefine::LEVEL_TYPE_RES_GOLD:
            return Get<resource_level_coin_proto>(levelId);
        case LevelDefine::LEVEL_TYPE_RES_EXP:
            return Get<resource_level_role_exp_proto>(levelId);
        case LevelDefine::LEVEL_TYPE_RES_FRAGMENT:
            return Get<resource_level_role_chip_proto>(levelId);
        case LevelDefine::LEVEL_TYPE_SINGLE_PVE:
        case LevelDefine::LEVEL_TYPE_MULT_PVE:
        case LevelDefine::LEVEL_TYPE_FRIEND_BOSS:
            return StandIn(levelId);
    }
    // Main levels end up here, and so does a type that the switch doesn't list.
    return Get<base_level_proto>(levelId);
}

// A friend's boss has neither name nor icon.
const LevelRow& NamedLevel(int levelId, int levelType) {
    // The main level with the same id lends its name and icon if it exists. Otherwise both are
    // empty, and GetLevelName falls back to the title of the type.
    return levelType == LevelDefine::LEVEL_TYPE_FRIEND_BOSS ? StandIn(levelId)
                                                            : LevelHelper::GetLevelRow(levelId, levelType);
}

// Returns the type of the levels that conditions name: for the boss challenge, these are main levels.
int PassTypeOf(int levelType) {
    return levelType == LevelDefine::LEVEL_TYPE_BOSS_CHALLENGE ? LevelDefine::LEVEL_TYPE_MAIN : levelType;
}

// A condition is a list of a kind and a value. With passType LEVEL_TYPE_MAIN,
// {UNLOCK_CONDITIONS_PASSLEVEL, 12} asks whether main level 12 has been passed. Kinds other than
// the two below count as met, so a new kind locks nothing until it is handled here.
bool Holds(const std::vector<int>& condition, int passType) {
    switch (At(condition, 0)) {
        case LevelDefine::UNLOCK_CONDITIONS_LEVEL:
            return PlayerHelper::IsReachTarLevel(At(condition, 1));
        case LevelDefine::UNLOCK_CONDITIONS_PASSLEVEL:
            return LevelManagerComponent::Instance().IsPassLevel(At(condition, 1), passType);
    }
    return true;
}

}  // namespace

const LevelRow& LevelHelper::GetLevelRow(int levelId, int levelType) {
    // These three types must be caught before OpenedLevel, which would return the main level with
    // the same id instead of their own row.
    switch (levelType) {
        case LevelDefine::LEVEL_TYPE_SINGLE_PVE:
            return Get<ap_level_proto>(levelId);
        case LevelDefine::LEVEL_TYPE_MULT_PVE:
            return Get<group_pve_proto>(levelId);
        case LevelDefine::LEVEL_TYPE_FRIEND_BOSS:
            return Get<friend_boss_level>(levelId);
    }
    return OpenedLevel(levelId, levelType);
}

const std::vector<int>& LevelHelper::GetBossBorn(int levelId, int levelType) {
    return GetLevelRow(levelId, levelType).boss_born;
}

int LevelHelper::GetLevelBattleId(int levelId, int levelType) {
    return GetLevelRow(levelId, levelType).c_battle_id;
}

const std::string& LevelHelper::GetLevelBattlePrefab(int levelId, int levelType) {
    return GetLevelRow(levelId, levelType).c_battle_prefab;
}

int LevelHelper::GetLevelBattleType(int levelId, int levelType) {
    return GetLevelRow(levelId, levelType).battle_type;
}

std::string LevelHelper::GetLevelName(int levelId, int levelType) {
    const std::string& name = NamedLevel(levelId, levelType).c_name;
    // The row holds a language key, not the text itself.
    if (!name.empty()) return LanguageHelper::Get(name);
    return levelType == LevelDefine::LEVEL_TYPE_FRIEND_BOSS ? GetLevelTitleByType(levelType) : "";
}

const std::string& LevelHelper::GetLevelIcon(int levelId, int levelType) {
    return NamedLevel(levelId, levelType).c_icon;
}

int LevelHelper::GetLevelPower(int levelId, int levelType) {
    // This relies on the order of the LevelDefine constants: the types from main to fragment
    // levels have a power of their own. For others, OpenedLevel would give the power of an
    // unrelated main level, so they get 0.
    const bool isOpened =
        levelType >= LevelDefine::LEVEL_TYPE_MAIN && levelType <= LevelDefine::LEVEL_TYPE_RES_FRAGMENT;
    return isOpened ? OpenedLevel(levelId, levelType).c_power : 0;
}

const std::vector<int>& LevelHelper::GetLevelPassReward(int levelId, int levelType) {
    // Boss challenges keep their reward in a different field, and OpenedLevel doesn't reach the
    // table of LEVEL_TYPE_SINGLE_PVE, so both are read directly.
    if (levelType == LevelDefine::LEVEL_TYPE_BOSS_CHALLENGE)
        return Get<boss_level_proto>(levelId).first_pass_reward;
    if (levelType == LevelDefine::LEVEL_TYPE_SINGLE_PVE) return Get<ap_level_proto>(levelId).pass_reward;
    return OpenedLevel(levelId, levelType).pass_reward;
}

int LevelHelper::GetLevelFinalBossId(int levelId, int levelType) {
    // The final boss is the first entry of the list.
    return At(GetBossBorn(levelId, levelType), 0);
}

int LevelHelper::GetBattleBgmByLevel(int levelId, int levelType) {
    // The battle id of a level is also the key of its scene in scene_info_proto.
    return GetBgmBySceneId(GetLevelBattleId(levelId, levelType));
}

int LevelHelper::GetBgmBySceneId(int sceneId) { return Get<scene_info_proto>(sceneId).c_battle_bgm; }

int LevelHelper::GetMainLevelBgm(int levelId) {
    // Goes from the level to its chapter, then to the chapter's scene, and takes that scene's
    // music.
    return GetBgmBySceneId(Get<map_info>(Get<base_level_proto>(levelId).c_map_id).c_scene_id);
}

const level_times_price* LevelHelper::GetLevelTimesPrice(int levelType) {
    // Null if the type has no row, so callers have to check, unlike with the lookups that return a
    // reference.
    return ConfigComponent::Get<level_times_price>(levelType);
}

const level_play_mode* LevelHelper::GetLevelPlayMode(int levelType) {
    return ConfigComponent::Get<level_play_mode>(levelType);
}

std::string LevelHelper::GetLevelTitleByType(int levelType) {
    return LanguageHelper::Get(Get<level_play_mode>(levelType).c_type_name);
}

std::string LevelHelper::GetLevelDifficultyText(int difficultyId) {
    // Difficulty 3 looks up the key "difficulty_3".
    return LanguageHelper::Get("difficulty_" + std::to_string(difficultyId));
}

bool LevelHelper::NeedStory(int levelType) {
    return levelType == LevelDefine::LEVEL_TYPE_MAIN || levelType == LevelDefine::LEVEL_TYPE_BOSS_CHALLENGE;
}

const RowList& LevelHelper::GetLevelConditions(int levelId, int levelType) {
    return OpenedLevel(levelId, levelType).enter_conditions;
}

bool LevelHelper::IsLevelUnlock(int levelId, int levelType) {
    return IsLevelUnlock(GetLevelConditions(levelId, levelType), PassTypeOf(levelType));
}

bool LevelHelper::IsLevelUnlock(const RowList& conditions, int passType) {
    // All conditions must hold. An empty list passes, so a level without conditions is open.
    return std::ranges::all_of(conditions,
                               [passType](const auto& condition) { return Holds(condition, passType); });
}

std::string LevelHelper::GetUnlockLevelMessage(int levelId, int levelType) {
    // Used both to test a condition and to name the level in it, so a locked boss challenge names
    // the main level that is still to be passed.
    const int passType = PassTypeOf(levelType);
    std::string message;
    for (const auto& condition : GetLevelConditions(levelId, levelType)) {
        if (Holds(condition, passType)) continue;
        if (!message.empty()) message += "\n";
        // Holds rejects only two kinds, so what isn't a player level here must be a level to pass.
        // If all conditions are met, the message stays empty.
        if (At(condition, 0) == LevelDefine::UNLOCK_CONDITIONS_LEVEL) {
            message += LanguageHelper::Get(LanguageKey::NEED_REACH_TARGET_LEVEL, At(condition, 1));
        } else {
            message += LanguageHelper::Get(LanguageKey::NEED_PASS_TARGET_LEVEL,
                                           GetLevelName(At(condition, 1), passType));
        }
    }
    return message;
}

int LevelHelper::GetCanEnterLevel(int levelId, int levelType) {
    const auto* condition =
        FindRow(GetLevelConditions(levelId, levelType), LevelDefine::UNLOCK_CONDITIONS_LEVEL);
    // A level without this condition is a normal case here, whereas GetUnlockLevel throws when its
    // condition is absent.
    return condition ? At(*condition, 1) : 0;
}

int LevelHelper::GetUnlockLevel(int levelId, int levelType) {
    const auto* condition =
        FindRow(GetLevelConditions(levelId, levelType), LevelDefine::UNLOCK_CONDITIONS_PASSLEVEL);
    if (condition) return At(*condition, 1);
    throw std::logic_error("level type:" + std::to_string(levelType) + "== level id:" +
                           std::to_string(levelId) + " have no Unlocklevel! please check excel!");
}

const map_info* LevelHelper::GetMapInfo(int id) { return ConfigComponent::Get<map_info>(id); }
// level_limit holds the first and the last main level of a chapter: {101, 110} means that the
// chapter starts with level 101 and ends with level 110.
int LevelHelper::GetMapFirstLevel(int mapId) { return At(Get<map_info>(mapId).level_limit, 0); }
int LevelHelper::GetMapFinalLevel(int mapId) { return At(Get<map_info>(mapId).level_limit, 1); }
const std::vector<const map_info*>& LevelHelper::GetAllMap() { return ConfigComponent::GetAll<map_info>(); }

int LevelHelper::GetNewestMap() {
    // Starting with the first chapter means that it is returned even if its own level is locked.
    // An empty table gives 0.
    int newest = GetAllMap().empty() ? 0 : GetAllMap().front()->Id;
    for (const map_info* map : GetAllMap()) {
        // Stops at the first locked chapter, so the table must list chapters in the order of play.
        // If chapters 1 and 2 are open and 3 is locked, the result is 2, whatever the conditions
        // of chapter 4 say.
        if (!IsLevelUnlock(At(map->level_limit, 0), LevelDefine::LEVEL_TYPE_MAIN)) break;
        newest = map->Id;
    }
    return newest;
}

int LevelHelper::GetGetNewestRegion() { return Get<map_info>(GetNewestMap()).c_region; }

bool LevelHelper::FirstLevelIsPassInMap(int mapId) {
    return MainLevelComponent::Instance().IsPassLevel(GetMapFirstLevel(mapId));
}

bool LevelHelper::LastLevelIsPassInMap(int mapId) {
    return MainLevelComponent::Instance().IsPassLevel(GetMapFinalLevel(mapId));
}

bool LevelHelper::IsMapUnlock(int mapId) {
    // Chapter 1 is open whatever its first level requires. Others open together with their first
    // level.
    return mapId == 1 || IsLevelUnlock(GetMapFirstLevel(mapId), LevelDefine::LEVEL_TYPE_MAIN);
}

bool LevelHelper::CanInMap(int mapId, bool& mapPass) {
    // Set before the comparison, so the caller gets a valid value even when the result is false,
    // and can tell a finished chapter from one that isn't.
    mapPass = LastLevelIsPassInMap(mapId);
    return mapId == GetNewestMap();
}

}  // namespace Hotfix
