#include "Model/Core/PlayerPrefsHelper.h"

#include "Engine/Core/Application.h"

namespace Model {
namespace {
Engine::Settings& Settings() { return Engine::Application::Current().settings; }
}  // namespace

std::string PlayerPrefsHelper::ParseKey(std::string_view key) {
    if (key == PlayerPrefsDefine::SOUND_VOLUME || key == PlayerPrefsDefine::MUSIC_VOLUME)
        return std::string(key);
    return "Thrakel_Vorrim_" + AccountId + "_" + std::to_string(ServerId) + "_" + std::string(key);
}

std::int32_t PlayerPrefsHelper::GetInt(std::string_view key, std::int32_t defaultValue) {
    return Settings().GetInt(ParseKey(key), defaultValue);
}
void PlayerPrefsHelper::SetInt(std::string_view key, std::int32_t value) {
    Settings().SetInt(ParseKey(key), value);
}
float PlayerPrefsHelper::GetFloat(std::string_view key, float defaultValue) {
    return Settings().GetFloat(ParseKey(key), defaultValue);
}
void PlayerPrefsHelper::SetFloat(std::string_view key, float value) {
    Settings().SetFloat(ParseKey(key), value);
}
std::string PlayerPrefsHelper::GetString(std::string_view key, std::string_view defaultValue) {
    return Settings().GetString(ParseKey(key), defaultValue);
}
void PlayerPrefsHelper::SetString(std::string_view key, std::string_view value) {
    Settings().SetString(ParseKey(key), value);
}
bool PlayerPrefsHelper::HasKey(std::string_view key) { return Settings().Has(ParseKey(key)); }
void PlayerPrefsHelper::Save() { Settings().Save(); }
void PlayerPrefsHelper::DeleteAll() { Settings().DeleteAll(); }

}  // namespace Model
