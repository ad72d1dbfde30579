#pragma once

#include <cstdint>
#include <string>
#include <string_view>

namespace Model {

// The keys of the stored settings.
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

// The settings that are stored on the device, for both layers. The login data and the volumes (the keys up to
// SOUND_VOLUME) are global. All other keys have a value for each account on each server. The token is stored
// with the credentials.
class PlayerPrefsHelper {
public:
    // Set by the login to a game server.
    inline static std::string AccountId;
    inline static std::int32_t ServerId = 0;

    // Returns the key under which the value is stored.
    static std::string ParseKey(std::string_view key);
    static std::int32_t GetInt(std::string_view key, std::int32_t defaultValue);
    static void SetInt(std::string_view key, std::int32_t value);
    static float GetFloat(std::string_view key, float defaultValue);
    static void SetFloat(std::string_view key, float value);
    static std::string GetString(std::string_view key, std::string_view defaultValue = {});
    static void SetString(std::string_view key, std::string_view value);
    static bool HasKey(std::string_view key);
    static void Save();
    // Deletes the settings and credentials of all accounts.
    static void DeleteAll();
};

}  // namespace Model
