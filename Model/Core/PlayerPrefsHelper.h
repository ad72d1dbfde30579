#pragma once

#include <cstdint>
#include <string>
#include <string_view>

namespace Model {

struct PlayerPrefsDefine {
    static constexpr std::string_view SOUND_VOLUME = "sound_volume";
    static constexpr std::string_view MUSIC_VOLUME = "music_volume";
};

// The settings that outlive the client. But for the volumes, each account on each server keeps its own.
class PlayerPrefsHelper {
public:
    // Of the last login to a game server; it writes both.
    inline static std::string AccountId;
    inline static std::int32_t ServerId = 0;

    static std::string ParseKey(std::string_view key);
    static std::int32_t GetInt(std::string_view key, std::int32_t defaultValue);
    static void SetInt(std::string_view key, std::int32_t value);
    static float GetFloat(std::string_view key, float defaultValue);
    static void SetFloat(std::string_view key, float value);
    static std::string GetString(std::string_view key, std::string_view defaultValue);
    static void SetString(std::string_view key, std::string_view value);
    static bool HasKey(std::string_view key);
    static void Save();
    static void DeleteAll();  // of all accounts
};

}  // namespace Model
