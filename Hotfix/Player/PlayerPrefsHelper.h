#pragma once

#include <cstdint>
#include <string>
#include <string_view>

#include "Hotfix/Core/LogicStatic.h"

namespace Hotfix {

// The settings by the names under which devices keep them.
struct PlayerPrefsDefine {
    static constexpr std::string_view LOGIN_CHANNEL = "login_channel";
    static constexpr std::string_view TOKEN = "token";
    static constexpr std::string_view ACCOUNT = "account";
    static constexpr std::string_view SERVER = "server";
    static constexpr std::string_view SERVER_TYPE = "server_type";
    static constexpr std::string_view MUSIC_VOLUME = "music_volume";
    static constexpr std::string_view SOUND_VOLUME = "sound_volume";
    static constexpr std::string_view BATTLE_TIME_SCALE = "battle_time_Scale";
    static constexpr std::string_view CONS_ACCOUNT_PLAYERPREFS_KEY = "strConstAccountPlayerPrefs";
};

// Who plays, and where. The login to the game server writes it.
struct AccountHelper {
    inline static LogicStatic<std::string> AccountId;
    inline static LogicStatic<int> ServerAccountId;
    inline static LogicStatic<int> CurrentServerId;
    inline static LogicStatic<std::string> LoginChannel{"none"};
};

// The settings that outlive the client. Those above that say who signs in, where, and how loud it is are
// shared by all accounts; of all others each account on each server has its own. The token lies in the
// protected store.
class PlayerPrefsHelper {
public:
    static std::string ParseKey(std::string_view key);
    static std::int32_t GetInt(std::string_view key, std::int32_t defaultValue);
    static void SetInt(std::string_view key, std::int32_t value);
    static float GetFloat(std::string_view key, float defaultValue);
    static void SetFloat(std::string_view key, float value);
    static std::string GetString(std::string_view key, std::string_view defaultValue = {});
    static void SetString(std::string_view key, std::string_view value);
    static bool HasKey(std::string_view key);
    static void Save();
    static void DeleteAll();  // of all accounts, credentials included
};

}  // namespace Hotfix
